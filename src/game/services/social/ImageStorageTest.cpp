#include "core/time/Clock.h"
#include "engine/render/Texture2D.h"
#include "game/services/social/ImageStorage.h"
#include "gtest/gtest.h"

namespace lumaro {

namespace {

TEST(ImageStorage, AKeyCannotLeadOutOfTheFolder) {
  for (const char* id : {"", "/etc/x", "../x", "a/../../x", "a//b"}) EXPECT_FALSE(ImageStorage::IsValidId(id)) << id;
  for (const char* id : {"a", "faces/a", "a..b"}) EXPECT_TRUE(ImageStorage::IsValidId(id)) << id;
}

TEST(ImageStorage, APictureOutlastsTheAppForTenDays) {
  const std::filesystem::path folder = Concat(testing::TempDir(), "/images-", getpid());
  New<ImageStorage>(folder)->StoreImage(Texture2D::Create(4, 2), "faces/a", ImageStorage::EncodingType::Png);
  auto later = New<ImageStorage>(folder);
  later->PurgeImages(SystemClock::Read() + TimeSpan::FromDays(9));
  ASSERT_TRUE(later->GetImage("faces/a"));
  EXPECT_EQ(later->GetImage("faces/a")->Width(), 4);
  later->StoreImage(Texture2D::Create(8, 2)->EncodePng(), "faces/a");
  EXPECT_EQ(later->GetImage("faces/a")->Width(), 8);
  later->PurgeImages(SystemClock::Read() + TimeSpan::FromDays(11));
  EXPECT_FALSE(later->GetImageExists("faces/a"));
  std::filesystem::remove_all(folder);
}

}  // namespace

}  // namespace lumaro
