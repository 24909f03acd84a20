#include "measure/Memory.h"

#include <cxxabi.h>
#include <fmt/format.h>
#include <unistd.h>

#include <atomic>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <mutex>
#include <new>
#include <typeinfo>
#include <unordered_map>

extern "C" char __executable_start[], _end[];

namespace {

std::atomic<std::unordered_map<void*, const char*>*> allocators;  // for each traced block, the code that allocated it
std::mutex allocatorsLock;
thread_local bool isUpdatingTrace = false;  // true while `allocators` changes, so that its own blocks aren't traced

struct TraceUpdate {
    TraceUpdate() { isUpdatingTrace = true; }
    ~TraceUpdate() { isUpdatingTrace = false; }
    std::lock_guard<std::mutex> lock{allocatorsLock};
};

bool IsOfTheProgram(const void* place) {
    return place > __executable_start + sizeof(void*) && place < _end - sizeof(void*) &&
           std::uintptr_t(place) % sizeof(void*) == 0;
}

/// The class of the object in a heap block, if the class has virtual functions. Such an object begins with a pointer to
/// its virtual table, and the word before that table points to the type.
const std::type_info* DerivedClassOf(const void* piece) {
    auto firstWord = [](const void* of) { return *static_cast<const void* const*>(of); };
    auto* table = static_cast<const void* const*>(firstWord(piece));
    if (!IsOfTheProgram(table) || !IsOfTheProgram(table[-1])) return nullptr;
    bool isType = firstWord(table[-1]) == firstWord(&typeid(std::bad_alloc)) ||  // type of a class with one base
                  firstWord(table[-1]) == firstWord(&typeid(std::iostream));     // type of a class with several bases
    return isType ? static_cast<const std::type_info*>(table[-1]) : nullptr;
}

std::string NameOf(const std::type_info& type) {
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name = readable ? readable : type.name();
    std::free(readable);
    return name;
}

}  // namespace

double Memory::ResidentMegabytes() {
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * double(getpagesize()) / 1e6;
}

Memory::Tracing::Tracing() {
    TraceUpdate update;
    allocators = new std::unordered_map<void*, const char*>;
}

Memory::Tracing::~Tracing() {
    TraceUpdate update;
    delete allocators.exchange(nullptr);
}

std::map<std::string, int> Memory::Kinds() {
    TraceUpdate update;
    std::map<std::string, int> kinds;
    std::map<const std::type_info*, int> classes;
    std::map<const char*, int> places;
    for (auto [piece, allocator] : *allocators.load()) {
        auto* type = DerivedClassOf(piece);
        ++(type ? classes[type] : places[allocator]);
    }
    for (auto [type, count] : classes) kinds[NameOf(*type)] += count;
    for (auto [allocator, count] : places)
        kinds[allocator < _end ? fmt::format("{:#x}", allocator - 1 - __executable_start) : "a library's"] += count;
    return kinds;
}

void* operator new(std::size_t size) {
    ++Memory::allocated;
    void* memory = std::malloc(std::max(size, sizeof(void*)));
    if (!memory) throw std::bad_alloc();
    if (allocators && !isUpdatingTrace) {
        // Otherwise DerivedClassOf() might see the object that was there before.
        std::memset(memory, 0, sizeof(void*));
        TraceUpdate update;
        if (allocators) allocators.load()->emplace(memory, static_cast<const char*>(__builtin_return_address(0)));
    }
    return memory;
}
void operator delete(void* memory) noexcept {
    if (allocators && !isUpdatingTrace) {
        TraceUpdate update;
        if (allocators) allocators.load()->erase(memory);
    }
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}
