#pragma once

namespace lumaro::payments {

// Ensures that only one store of a kind exists, because the store's plug-in has only one set of callbacks.
template <class Store>
class OnlyInstance {
 public:
  OnlyInstance(const Store* store, std::string_view refusal) : owner(store) {
    if (*instance) throw Error(std::string(refusal));
    *instance = owner;
  }
  OnlyInstance(const OnlyInstance&) = delete;
  ~OnlyInstance() { Release(); }

  void Release() {
    if (*instance == owner) *instance = nullptr;
  }

 private:
  static inline Static<const Store*> instance;
  const Store* owner;
};

}  // namespace lumaro::payments
