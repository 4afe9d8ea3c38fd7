/*
 * Runs queued work on at most two threads that share one mutex and one condition. Each takes
 * urgent work first, and within a queue the oldest.
 */
#include "engine/draw/PictureWorkshop.h"

#include "engine/scene/Runtime.h"

namespace engine {

namespace {

constexpr size_t MOST_WORKERS = 2;  // the frames, the sound and the driver need cores too

}  // namespace

PictureWorkshop& PictureWorkshop::current() {
    return Runtime::current().part<PictureWorkshop>();
}

void PictureWorkshop::add(Work work) {
    addTo(others, std::move(work));
}

void PictureWorkshop::addUrgent(Work work) {
    addTo(urgent, std::move(work));
}

void PictureWorkshop::addTo(std::deque<Work>& queue, Work work) {
    const std::lock_guard lock(mutex);
    queue.push_back(std::move(work));
    if (workers.size() < MOST_WORKERS)
        workers.emplace_back([this](const std::stop_token& stop) { run(stop); });
    hasWork.notify_one();
}

void PictureWorkshop::run(const std::stop_token& stop) {
    std::unique_lock lock(mutex);
    while (hasWork.wait(lock, stop, [&] { return !urgent.empty() || !others.empty(); })) {
        // The wait still returns true after a stop if work is left, so this check is what drops
        // the rest.
        if (stop.stop_requested()) return;
        std::deque<Work>& queue = urgent.empty() ? others : urgent;
        Work next = std::move(queue.front());
        queue.pop_front();
        // Others can add work while this runs, and so can the work itself.
        lock.unlock();
        next();
        next = nullptr;  // what it holds may take long to free
        lock.lock();
    }
}

}  // namespace engine
