#pragma once
#include <any>
#include <utility>

#include "core/objects/Error.h"

namespace core {

// Reads the items of any tuple, without knowing their number and types.
class ITuple {
 public:
  virtual ~ITuple() = default;
  virtual std::any Item(int position) const = 0;  // returns a copy; the first item has the position 0
  virtual int Length() const = 0;
};

namespace detail {

template <std::size_t position, class T> struct TupleItem;
template <class T> struct TupleItem<0, T> {
  T Item1{};
  const T& Get() const { return Item1; }
};
template <class T> struct TupleItem<1, T> {
  T Item2{};
  const T& Get() const { return Item2; }
};
template <class T> struct TupleItem<2, T> {
  T Item3{};
  const T& Get() const { return Item3; }
};
template <class T> struct TupleItem<3, T> {
  T Item4{};
  const T& Get() const { return Item4; }
};
template <class T> struct TupleItem<4, T> {
  T Item5{};
  const T& Get() const { return Item5; }
};
template <class T> struct TupleItem<5, T> {
  T Item6{};
  const T& Get() const { return Item6; }
};
template <class T> struct TupleItem<6, T> {
  T Item7{};
  const T& Get() const { return Item7; }
};
template <class T> struct TupleItem<7, T> {
  T Item8{};
  const T& Get() const { return Item8; }
};

template <class Positions, class... T> struct TupleItems;
template <std::size_t... position, class... T>
struct TupleItems<std::index_sequence<position...>, T...> : TupleItem<position, T>... {
  std::any GetAt(std::size_t wanted) const {
    std::any item;
    ((wanted == position ? void(item = TupleItem<position, T>::Get()) : void()), ...);
    return item;
  }
};

}  // namespace detail

// One to eight items of any types:  Tuple<int, std::string> place(3, "Ada");    place.Item2 = "Bo";
template <class... T>
class Tuple final : public ITuple, public detail::TupleItems<std::index_sequence_for<T...>, T...> {
  using Items = detail::TupleItems<std::index_sequence_for<T...>, T...>;

 public:
  Tuple() = default;
  explicit Tuple(T... items) : Items{{std::move(items)}...} {}
  static Tuple Create(T... items) requires(sizeof...(T) <= 2) { return Tuple(std::move(items)...); }
  // From three items on, the arguments decide the types.
  template <class... U> requires(sizeof...(T) > 2 && sizeof...(U) == sizeof...(T))
  static Tuple<U...> Create(U... items) {
    return Tuple<U...>(std::move(items)...);
  }

  std::any Item(int position) const override {
    if (position < 0 || position >= Length()) throw OutOfRangeError("The position is out of range");
    return Items::GetAt(position);
  }
  int Length() const override { return sizeof...(T); }
};

}  // namespace core
