#pragma once

#include <cstddef>
#include <thread>

namespace engine {

// For work that builds very many small objects. The heap ordinarily grows page by page, and the system's part
// in that costs more than the objects do. While a reserve lives, the heap has room for so many bytes in huge
// pages, which a thread fetches ahead of their use, and keeps what is freed. At the end all that is free goes
// back to the system. Does nothing for small amounts, or where the allocator can't be asked for this.
class HeapReserve {
  public:
    explicit HeapReserve(size_t bytes);
    ~HeapReserve();

  private:
    std::jthread fetcher;  // none if nothing is reserved
};

// Gives what lies free between blocks in use back to the system. Takes some milliseconds.
void returnFreeMemory();

}  // namespace engine
