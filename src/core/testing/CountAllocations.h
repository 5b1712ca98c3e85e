#pragma once
#include <atomic>
#include <cstdint>
#include <cstdlib>
#include <new>

// Counts all memory allocations of a program, for benchmarks. Include it in only one file of a program.
//   const std::int64_t before = allocations;
static std::atomic<std::int64_t> allocations = 0;

void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
