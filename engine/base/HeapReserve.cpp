#include "engine/base/HeapReserve.h"

#include <climits>
#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>

namespace engine {

#if defined(__GLIBC__) && !__has_feature(address_sanitizer)

namespace {

constexpr uintptr_t HUGE_PAGE = 2 << 20;

// Changes no content, so the heap may be in use meanwhile.
void fetchPages(std::stop_token stop, uintptr_t begin, uintptr_t end) {
    for (uintptr_t page = begin; page < end && !stop.stop_requested(); page += HUGE_PAGE)
        if (madvise(reinterpret_cast<void*>(page), HUGE_PAGE, MADV_POPULATE_WRITE) != 0) break;
    // Later ones come small: to put a huge one together in fragmented memory can take several frames' time.
    madvise(reinterpret_cast<void*>(begin), end - begin, MADV_NOHUGEPAGE);
}

}  // namespace

HeapReserve::HeapReserve(size_t bytes) {
    if (bytes < 4 * HUGE_PAGE) return;
    mallopt(M_MMAP_MAX, 0);  // large blocks come from the heap too
    mallopt(M_TRIM_THRESHOLD, INT_MAX);
    void* room = std::malloc(bytes);
    const auto address = reinterpret_cast<uintptr_t>(room);
    const uintptr_t begin = (address + HUGE_PAGE - 1) & -HUGE_PAGE;
    const uintptr_t end = room ? (address + bytes) & -HUGE_PAGE : begin;
    madvise(reinterpret_cast<void*>(begin), end - begin, MADV_HUGEPAGE);
    std::free(room);
    fetcher = std::jthread(fetchPages, begin, end);
}

HeapReserve::~HeapReserve() {
    if (!fetcher.joinable()) return;
    fetcher.request_stop();
    fetcher.join();
    // Once told a limit, the allocator no longer adapts any. With these the pixels of pictures, which come
    // and go, leave no holes in the heap.
    mallopt(M_MMAP_MAX, 65536);
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
    returnFreeMemory();
}

void returnFreeMemory() {
    malloc_trim(0);
}

#else

HeapReserve::HeapReserve(size_t) {}
HeapReserve::~HeapReserve() {}
void returnFreeMemory() {}

#endif

}  // namespace engine
