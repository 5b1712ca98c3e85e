#include "game/othergames/SocialPicture.h"

#include <filesystem>

#include "engine/app/Application.h"
#include "engine/render/Texture2D.h"
#include "gtest/gtest.h"

namespace lumaro {

namespace {

struct ScriptedLoader final : Object, ImageLoader {
  void Load(const std::string&, Callback<Texture2D*> onLoaded) override { asked.push_back(onLoaded); }
  std::vector<Callback<Texture2D*>> asked;
};

TEST(SocialPicture, IsLoadedOnceAndThenKeptForAWeek) {
  Application::Start({});
  const auto loader = New<ScriptedLoader>();
  int shown = 0;
  const auto show = [&](Texture2D*) { ++shown; };
  const auto picture = New<SocialPicture>("anna/../1", "https://example.com/anna.png", loader);
  picture->Bind({loader, show});
  picture->Bind({loader, show});
  ASSERT_EQ(loader->asked.size(), 1u);
  loader->asked[0](nullptr);
  EXPECT_EQ(shown, 0);
  picture->Load();
  loader->asked[1](Texture2D::Create(2, 3).get());
  EXPECT_EQ(shown, 2);

  const auto later = New<SocialPicture>("anna/../1", "", loader, /*loadNow=*/true);
  EXPECT_TRUE(later->Texture());
  EXPECT_EQ(loader->asked.size(), 2u) << "it comes from the device";
  for (const auto& file : std::filesystem::directory_iterator(Application::TemporaryCachePath()))
    last_write_time(file, file.last_write_time() - std::chrono::hours(8 * 24));
  EXPECT_FALSE(New<SocialPicture>("anna/../1", "", loader, /*loadNow=*/true)->Texture());
}

}  // namespace

}  // namespace lumaro
