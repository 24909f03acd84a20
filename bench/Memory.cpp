/*
 * Replaces the global new and delete to count pieces asked for and given back; deleting null
 * leaves the count alone.
 */
#include "Memory.h"

#include <cstdlib>
#include <new>

void* operator new(std::size_t size) {
    ++Memory::asked;
    ++Memory::living;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    if (memory) --Memory::living;
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}
