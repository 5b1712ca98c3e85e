#pragma once

namespace lumaro::payments {

// Ensures that only one store of a kind exists, because the store's plug-in has only one set of callbacks.
template <class Store>
class OnlyInstance {
 public:
  OnlyInstance(const Store* store, const std::string& refusal) : owner(store) {
    if (*instance) throw Error(refusal);
    *instance = owner;
  }
  OnlyInstance(const OnlyInstance&) = delete;
  ~OnlyInstance() { Release(); }

  void Release() {
    if (*instance == owner) *instance = nullptr;
  }
  static int HashOfExisting() { return *instance ? IdentityHash(**instance) : 0; }

 private:
  static inline Static<const Store*> instance;
  const Store* owner;
};

}  // namespace lumaro::payments
