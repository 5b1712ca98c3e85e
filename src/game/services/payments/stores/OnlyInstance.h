#pragma once

namespace lumaro::payments {

// Ensures that only one store of a kind exists, because the store's plug-in has only one set of callbacks.
template <class Store>
class OnlyInstance {
 public:
  // With `addsHash`, the refusal ends with a number that stands for the existing store.
  OnlyInstance(const Store* store, std::string_view refusal, bool addsHash = false) : owner(store) {
    if (*instance) throw Error(addsHash ? Concat(refusal, std::hash<const Store*>()(*instance)) : std::string(refusal));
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
