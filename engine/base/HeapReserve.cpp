#include "engine/base/HeapReserve.h"

#include <climits>
#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {

#if defined(__GLIBC__) && !__has_feature(address_sanitizer)

HeapReserve::HeapReserve(size_t bytes) {
    mallopt(M_MMAP_MAX, 0);  // large blocks come from the heap too
    mallopt(M_TRIM_THRESHOLD, INT_MAX);
    void* room = std::malloc(bytes);
    if (!room) return;
    const uintptr_t intoPage = reinterpret_cast<uintptr_t>(room) % getpagesize();
    madvise(static_cast<char*>(room) - intoPage, bytes, MADV_HUGEPAGE);
    std::free(room);
}

HeapReserve::~HeapReserve() {
    // Once told a limit, the allocator no longer adapts any: these are the ones it would grow into by itself.
    mallopt(M_MMAP_MAX, 65536);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    malloc_trim(0);
}

#else

HeapReserve::HeapReserve(size_t) {}
HeapReserve::~HeapReserve() {}

#endif

}  // namespace engine
