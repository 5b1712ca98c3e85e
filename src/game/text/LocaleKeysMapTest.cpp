#include <gtest/gtest.h>

#include "engine/app/ScriptedServices.h"
#include "game/text/LocaleKeysMap.h"

namespace lumaro {
namespace {

TEST(LocaleKeysMap, NamesTheDevicesLanguage) {
  const struct {
    const char *language, *region, *expected;
  } cases[] = {{"de", "CH", "de"},    {"nb", "NO", "no"},  {"sr", "RS", "hr"},       {"zh", "HK", "zh-hk"},
               {"zh", "CN", "zh-cn"}, {"zh", "", "zh-tw"}, {"tlh", "US", "fallback"}};
  auto& device = static_cast<ScriptedLocale&>(*PlatformServices::Current().locale);
  for (const auto& c : cases) {
    device.language = c.language;
    device.region = c.region;
    EXPECT_EQ(LocaleKeysMap::GetSystemIso6391Key("fallback"), c.expected) << c.language << "-" << c.region;
  }
  EXPECT_EQ(LocaleKeysMap::GetLocaleCode("\"en\"@calendar=gregorian"), "en");
}

}  // namespace
}  // namespace lumaro
