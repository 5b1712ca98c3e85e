#pragma once

namespace lumaro::payments {

// Lets one store of a kind exist at a time, because the store's plug-in has one set of callbacks for the process.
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
