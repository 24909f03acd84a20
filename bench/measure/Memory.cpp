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

std::atomic<std::unordered_map<void*, const char*>*> askers;  // the code that allocated each traced block
std::mutex askersLock;
thread_local bool isKeepingBooks = false;  // so that the blocks of `askers` itself aren't traced

struct Books {
    Books() { isKeepingBooks = true; }
    ~Books() { isKeepingBooks = false; }
    std::lock_guard<std::mutex> lock{askersLock};
};

bool IsOfTheProgram(const void* place) {
    return place > __executable_start + sizeof(void*) && place < _end - sizeof(void*) &&
           std::uintptr_t(place) % sizeof(void*) == 0;
}

/// The class of the object in a heap block, if it has virtual functions: then it begins with a pointer to their table,
/// and before that table is a pointer to its type.
const std::type_info* DerivedClassOf(const void* piece) {
    auto firstWord = [](const void* of) { return *static_cast<const void* const*>(of); };
    auto* table = static_cast<const void* const*>(firstWord(piece));
    if (!IsOfTheProgram(table) || !IsOfTheProgram(table[-1])) return nullptr;
    bool isType = firstWord(table[-1]) == firstWord(&typeid(std::bad_alloc)) ||  // with one base
                  firstWord(table[-1]) == firstWord(&typeid(std::iostream));     // with several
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
    Books books;
    askers = new std::unordered_map<void*, const char*>;
}

Memory::Tracing::~Tracing() {
    Books books;
    delete askers.exchange(nullptr);
}

std::map<std::string, int> Memory::Kinds() {
    Books books;
    std::map<std::string, int> kinds;
    std::map<const std::type_info*, int> classes;
    std::map<const char*, int> places;
    for (auto [piece, asker] : *askers.load()) {
        auto* type = DerivedClassOf(piece);
        ++(type ? classes[type] : places[asker]);
    }
    for (auto [type, count] : classes) kinds[NameOf(*type)] += count;
    for (auto [asker, count] : places)
        kinds[asker < _end ? fmt::format("{:#x}", asker - 1 - __executable_start) : "a library's"] += count;
    return kinds;
}

void* operator new(std::size_t size) {
    ++Memory::asked;
    void* memory = std::malloc(std::max(size, sizeof(void*)));
    if (!memory) throw std::bad_alloc();
    if (askers && !isKeepingBooks) {
        std::memset(memory, 0, sizeof(void*));  // or it might be taken for the object that lay there before
        Books books;
        if (askers) askers.load()->emplace(memory, static_cast<const char*>(__builtin_return_address(0)));
    }
    return memory;
}
void operator delete(void* memory) noexcept {
    if (askers && !isKeepingBooks) {
        Books books;
        if (askers) askers.load()->erase(memory);
    }
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}
