#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// Threads that make the pixels of pictures while the frames go on. They start with the first work and end
// with the runtime; what has not been begun by then is dropped.
class PictureWorkshop {
  public:
    static PictureWorkshop& current();  // of the runtime

    using Work = std::function<void()>;
    void add(Work work);        // is done when there is nothing urgent
    void addUrgent(Work work);  // somebody looks for it already

  private:
    void addTo(std::deque<Work>& queue, Work work);
    void run(const std::stop_token& stop);

    std::mutex mutex;
    std::condition_variable_any hasWork;
    std::deque<Work> urgent, others;
    std::vector<std::jthread> workers;  // the first to go
};

}  // namespace engine
