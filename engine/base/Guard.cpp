/*
 * Rethrows the exception being handled to learn its type; called with none in flight, the bare
 * throw would end the program.
 */
#include "engine/base/Guard.h"

#include <exception>

#include "engine/base/Log.h"

namespace engine {

void logCaught(const std::string& where) {
    try {
        throw;
    } catch (const RoutineEnded&) {  // as intended
    } catch (const std::exception& error) {
        logException(where + ": " + error.what());
    } catch (...) {
        logException(where + ": an exception of unknown type");
    }
}

}  // namespace engine
