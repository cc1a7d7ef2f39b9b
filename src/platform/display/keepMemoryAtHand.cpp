#include "platform/display/keepMemoryAtHand.h"

#include <array>
#include <cstdint>
#include <cstdlib>
#include <mutex>

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#endif

namespace {

// What is freed stays here. What is still to come arrives in large pages, and that for the first screens right now.
void prepare() {
#ifdef __GLIBC__
    constexpr int LARGEST = 32 << 20, MOST = 128 << 20;
    mallopt(M_MMAP_THRESHOLD, LARGEST);
    mallopt(M_TRIM_THRESHOLD, MOST);
#ifdef MADV_POPULATE_WRITE
    constexpr size_t BLOCK = LARGEST - (1 << 20), PAGE = 4096;
    const auto advise = [](char *block, int advice) {
        madvise(block + PAGE - reinterpret_cast<uintptr_t>(block) % PAGE, BLOCK - PAGE, advice);
    };
    std::array<char *, 4> blocks; // together less than what stays
    for (char *&block : blocks) {
        block = static_cast<char *>(std::malloc(BLOCK));
        advise(block, MADV_HUGEPAGE);
    }
    advise(blocks[0], MADV_POPULATE_WRITE);
    for (char *const block : blocks)
        std::free(block);
#endif
#endif
}

} // namespace

void keepMemoryAtHand() {
    static std::once_flag isDone;
    std::call_once(isDone, prepare);
}
