#pragma once

#include <cstddef>

namespace engine {

// For work that builds very many small objects. The heap ordinarily grows page by page, and the system's part
// in that costs more than the objects do. While a reserve lives, the heap has room for so many bytes in huge
// pages, and keeps what is freed for the next use. Room that is never used costs no memory; at the end all
// that is free goes back to the system. Does nothing where the allocator can't be asked for this.
class HeapReserve {
  public:
    explicit HeapReserve(size_t bytes);
    ~HeapReserve();
    HeapReserve(const HeapReserve&) = delete;
    HeapReserve& operator=(const HeapReserve&) = delete;
};

}  // namespace engine
