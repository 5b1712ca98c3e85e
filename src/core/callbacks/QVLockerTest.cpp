#include "core/callbacks/QVLocker.h"

#include <gtest/gtest.h>

namespace core {

TEST(QVLocker, IsHeldWhileATokenIsOut) {
  std::string heard;
  auto lock = New<QVLocker>();
  lock->StartedLock = {lock, [&] { heard += "held "; }};
  lock->Retained = {lock, [&](int count) { heard += Concat("+", count, " "); }};
  lock->Released = {lock, [&](int count) { heard += Concat("-", count, " "); }};
  lock->FullyReleased = {lock, [&] { heard += "free "; }};

  Ref<LockToken> a = lock->Retain(), b = lock->Retain();
  a->Release();
  a->Release();
  lock->Release(a.get());
  EXPECT_FALSE(lock->Unlocked());
  b->Release();
  EXPECT_EQ(heard, "held +1 +2 -1 -0 free ");

  heard.clear();
  Ref<LockToken> c = lock->Retain();
  lock->ReleaseAll();
  EXPECT_FALSE(c->IsReleased());
  c->Release();
  EXPECT_TRUE(c->IsReleased());
  EXPECT_EQ(heard, "held +1 free ");
}

}  // namespace core
