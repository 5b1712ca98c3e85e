#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>

#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/ScriptedServices.h"
#include "engine/app/SystemInfo.h"
#include "engine/assets/EngineFiles.h"
#include "engine/render/Screen.h"

namespace engine {

TEST(Application, ItsDataIsForItsOwnEyes) {
  std::string folder = Application::PersistentDataPath();
  struct stat found{};
  ASSERT_EQ(stat(folder.c_str(), &found), 0);
  EXPECT_EQ(found.st_mode & 0777, 0700u);
  EXPECT_TRUE(std::filesystem::is_directory(Application::TemporaryCachePath()));
  std::string device = SystemInfo::DeviceUniqueIdentifier();
  EXPECT_EQ(device.size(), 32u);
  ResetStatics();
  EXPECT_FALSE(std::filesystem::exists(folder)) << "a folder made for a test goes with it";
}

TEST(Application, OnlyWebAndMailAddressesLeaveTheApp) {
  auto* opener = As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get());
  for (const char* url :
       {"file:///etc/passwd", "javascript:alert(1)", "https://a b", "https://a\n", "tel:112", "", "https:/x"})
    Application::OpenUrl(url);
  EXPECT_TRUE(opener->opened.empty()) << opener->opened.front();
  for (const char* url : {"HTTPS://example.org/?a=b", "http://localhost", "mailto:help@example.org?subject=Hi"})
    Application::OpenUrl(url);
  EXPECT_EQ(opener->opened.size(), 3u);
}

TEST(Application, FindsWhatIsShippedWithIt) {
  std::string content = Application::PersistentDataPath() + "/content";
  std::filesystem::create_directories(content + "/resources/Managed");
  WriteFile(content + "/resources/Managed/7.bytes", Bytes{'a', 0, 'b'});
  ApplicationInfo info;
  info.dataFolder = Application::PersistentDataPath();
  info.contentFolder = content;
  Application::Start(info);
  EngineFiles::Install();
  EXPECT_EQ(AppFiles::Current().BakedResource("Managed/7"), std::string("a\0b", 3));
  EXPECT_EQ(AppFiles::Current().BakedResource("Managed/8"), std::nullopt);
  EXPECT_EQ(AppFiles::Current().DataFolder(), info.dataFolder);
}

TEST(Screen, TheSafeAreaFollowsThePicture) {
  Screen::Tell({1080, 2340, 400, 60, {0, 60, 0, 90}});
  EXPECT_EQ(Screen::SafeArea(), (Rect{0, 60, 1080, 2190}));
  Screen::SetResolution(540, 1170, /*fullScreen=*/true);
  EXPECT_EQ(Screen::SafeArea(), (Rect{0, 30, 540, 1095}));
}

}  // namespace engine
