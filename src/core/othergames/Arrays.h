#pragma once
#include "core/collections/ListQueries.h"

namespace core {

// Compares two lists as sets: the order of their elements does not matter.
struct Arrays {
  template <class T> static bool ContainsAllFrom(const std::vector<T>& a, const std::vector<T>& b) {
    return std::ranges::all_of(b, [&a](const T& element) { return Exists(a, element); });
  }
  template <class T> static bool ContainsAnyFrom(const std::vector<T>& a, const std::vector<T>& b) {
    return std::ranges::any_of(b, [&a](const T& element) { return Exists(a, element); });
  }
  // The intersection, despite the name: the elements of a that are in b too, in a's order and with a's duplicates.
  template <class T> static std::vector<T> GetUnionArray(const std::vector<T>& a, const std::vector<T>& b) {
    return FindAll(a, [&b](const T& element) { return Exists(b, element); });
  }
  // Both have the same length, and a holds every element of b.
  template <class T> static bool IsIdenticalTo(const std::vector<T>& a, const std::vector<T>& b) {
    return a.size() == b.size() && ContainsAllFrom(a, b);
  }
};

}  // namespace core
