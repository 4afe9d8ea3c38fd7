// A function that is handed down for the length of one call: costs no allocation and must not be kept.
#pragma once

#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

template <class Signature>
class FunctionRef;

template <class Result, class... Arguments>
class FunctionRef<Result(Arguments...)> {
  public:
    template <class Function>
        requires(!std::is_same_v<std::remove_cvref_t<Function>, FunctionRef>)
    FunctionRef(Function&& function)
        : target(const_cast<void*>(static_cast<const void*>(std::addressof(function)))),
          call([](void* target, Arguments... arguments) -> Result {
              return (*static_cast<std::remove_reference_t<Function>*>(target))(
                  std::forward<Arguments>(arguments)...);
          }) {}

    Result operator()(Arguments... arguments) const {
        return call(target, std::forward<Arguments>(arguments)...);
    }

  private:
    void* target;
    Result (*call)(void*, Arguments...);
};

}  // namespace engine
