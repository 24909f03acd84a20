/*
 * Tunes malloc so that large freed blocks stay in the process, and touches such memory bit by bit
 * in advance.
 */
#include "engine/system/Heap.h"

#include <malloc.h>

#include <cstdlib>

void Heap::KeepWhatIsFreed() {
    // Blocks below this size now come from the heap. With a mapping of their own, they would go
    // back to the system as soon as they are freed.
    mallopt(M_MMAP_THRESHOLD, 16 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
}

void Heap::GiveBack() {
    malloc_trim(0);
}

void Heap::WarmUp() {
    if (__has_feature(address_sanitizer)) return;  // no use: the sanitizer's heap rarely reuses freed memory
    constexpr std::size_t count = 8, size = 1 << 20, page = 4096, turns = 24;
    static std::size_t turn = 0;
    turn = (turn + 1) % turns;
    void* blocks[count];
    for (auto& block : blocks) {
        block = std::malloc(size);
        // Touches every 24th page, starting one page further in each call. If malloc returns the
        // same blocks again, 24 calls reach all 256 pages of each. Without volatile, the compiler
        // could drop these writes.
        for (std::size_t at = turn * page; block && at < size; at += turns * page)
            static_cast<volatile char*>(block)[at] = 0;
    }
    for (auto* block : blocks) std::free(block);
}
