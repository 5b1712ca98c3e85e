#pragma once
#include "core/callbacks/Callback.h"

namespace core {

// One reason to hold a lock. Release ends it; a second Release does nothing.
class LockToken : public Object {
 public:
  virtual void Init(const Callback<LockToken*>& whenReleased) { releaseCallback = whenReleased; }
  virtual void Release() {
    if (auto release = std::exchange(releaseCallback, {})) release(this);
  }
  virtual bool IsReleased() const { return !releaseCallback; }

 private:
  Callback<LockToken*> releaseCallback;
};

// A lock that is held while it has at least one token. QVLocker below is the usual form. A token class of your own can
// carry more data.
template <class TOKENTYPE>
class BaseLocker : public Object {
 public:
  Callback<> StartedLock;  // the first token was given out
  Callback<int> Retained;  // called for each token, with the number of tokens
  Callback<int> Released;
  Callback<> FullyReleased;  // the last token was released

  virtual Ref<TOKENTYPE> Retain() {
    auto token = New<TOKENTYPE>();
    token->Init({this, &BaseLocker::OnTokenRelease});
    tokens.push_back(token);
    if (tokens.size() == 1 && StartedLock) StartedLock();
    if (Retained) Retained(static_cast<int>(tokens.size()));
    return token;
  }
  virtual void Release(TOKENTYPE* token) {
    auto held = std::find(tokens.begin(), tokens.end(), token);
    if (held == tokens.end()) return;
    tokens.erase(held);
    if (Released) Released(static_cast<int>(tokens.size()));
    if (tokens.empty() && FullyReleased) FullyReleased();
  }
  virtual void ReleaseAll() {  // without telling the tokens
    tokens.clear();
    if (FullyReleased) FullyReleased();
  }
  bool Unlocked() const { return tokens.empty(); }

  void ForEachLockToken(const std::function<void(TOKENTYPE&)>& callback) const {
    for (auto& token : std::vector(tokens)) callback(*token);
  }
  void ForEachLockTokenReverse(const std::function<void(TOKENTYPE&)>& callback) const {
    auto held = tokens;
    for (auto token = held.rbegin(); token != held.rend(); ++token) callback(**token);
  }

 private:
  void OnTokenRelease(LockToken* token) { Release(Cast<TOKENTYPE>(token)); }
  std::vector<Ref<TOKENTYPE>> tokens;
};

//   Ref<QVLocker> hidden = New<QVLocker>(onHide, onShow);
//   Ref<LockToken> reason = hidden->Retain();   ...   reason->Release();
class QVLocker : public BaseLocker<core::LockToken> {
 public:
  using LockToken = core::LockToken;
  QVLocker() = default;
  QVLocker(const Callback<>& startLocked, const Callback<>& fullyReleased) {
    StartedLock = startLocked;
    FullyReleased = fullyReleased;
  }
};

}  // namespace core
