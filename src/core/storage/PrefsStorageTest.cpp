#include <gtest/gtest.h>

#include "core/storage/PrefsStorage.h"

namespace core {

TEST(PrefsStorage, EnvironmentsDoNotMix) {
  Ref<MemoryPrefsStorage> device = New<MemoryPrefsStorage>();
  auto prefs = New<EnvironmentPrefsStorage>(std::nullopt, device);
  prefs->SetInt("coins", 1);
  prefs->SetEnvironment("prod");
  EXPECT_EQ(prefs->GetInt("coins", 0), 0);
  prefs->SetInt("coins", 2);
  EXPECT_EQ(device->GetInt("env.Dev.coins", 0), 1);
  EXPECT_EQ(New<EnvironmentPrefsStorage>(std::nullopt, device)->GetInt("coins", 0), 2) << "the last choice stays";
}

}  // namespace core
