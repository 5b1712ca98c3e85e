#pragma once
#include <unordered_map>
#include <utility>
#include <vector>

namespace core {

// Keeps used values for the next caller, such as lists with their memory. There is one pool for each type and thread.
//   auto songs = StaticPool<std::vector<int>>::Get();    ... songs.clear(); StaticPool<...>::Return(std::move(songs));
template <class T>
class StaticPool {
 public:
  static constexpr std::size_t MaxInstances = 16;  // further returned values are freed

  static T Get() {
    if (stack.empty()) return T();
    T last = std::move(stack.back());
    stack.pop_back();
    return last;
  }
  static void Return(T value) {  // as it is: the caller empties a list first
    if (stack.size() < MaxInstances) stack.push_back(std::move(value));
  }

 private:
  static inline thread_local std::vector<T> stack;
};

// The same for arrays, by their length. Every element of an array from Get is T().
template <class T>
class StaticArrayPool {
 public:
  static std::vector<T> Get(std::size_t length) {
    std::vector<std::vector<T>>& stack = arraysByCount[length];
    if (stack.empty()) return std::vector<T>(length);
    std::vector<T> last = std::move(stack.back());
    stack.pop_back();
    return last;
  }
  static void Return(std::vector<T> array) {
    for (auto&& element : array) element = T();
    arraysByCount[array.size()].push_back(std::move(array));
  }

 private:
  static inline thread_local std::unordered_map<std::size_t, std::vector<std::vector<T>>> arraysByCount;
};

}  // namespace core
