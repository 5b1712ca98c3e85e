#include "engine/render/Texture2D.h"
#include "engine/video/VideoForTests.h"
#include "engine/video/VideoPlayer.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/news/FrontendNewsGameForTests.h"
#include "game/frontend/news/LiveopsNewsFeedDialog.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/ui/video/VideoPlayerElement.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/config/flags.h"
#include "net/hub/GameClock.h"

namespace lumaro {

namespace {

using namespace newsfeed;

class NewsScreensTest : public FrontendNewsTest {
 protected:
  void ComeHome() {
    Tap("Tabs/Friends");
    Tap("Tabs/Play", 2);
  }
  std::string OpenStory() { return Shown<LiveopsNewsFeedDialog>() ? Read("Story/View/Rows/Title") : "(no story)"; }
  void ScrollToEnd() {
    FindAll("Page/Story")[0]->GetComponent<ScrollView>()->SetNormalizedPosition({0, 0});
    Wait(0.1f);
  }
};

TEST_F(NewsScreensTest, TheTabListsTheStoriesAndTheBadgesCountTheUnreadOnes) {
  Wait(0.5f);
  EXPECT_EQ(Read("Tabs/Friends"), "Friends | 3");
  OpenNewsTab();
  EXPECT_EQ(
      Rows(),
      "[A gift to begin with | Today | New][How to light up a song | Today | New][Better with friends | Today | New]");
  Picture("news-list");
  Tap("Rows/Story");
  EXPECT_EQ(OpenStory(), "A gift to begin with");
  PressBack();
  EXPECT_TRUE(Rows().starts_with("[A gift to begin with | Today]["));
  EXPECT_EQ(Read("Parts/News/New"), "2");

  Tap(*Find("Rows/Story", "How to light"));
  EXPECT_EQ(OpenStory(), "How to light up a song") << "the same dialog, with another story";
  EXPECT_TRUE(FindAll("Sections/Gift").empty());
  Tap("Top/Leave");

  Tap("Tabs/Play");
  As<GameClock>(&Ask<IClock>())->Add(TimeSpan::FromHours(49));
  Tap("Tabs/Friends");
  EXPECT_TRUE(Rows().starts_with("[A gift to begin with | 2 d ago]")) << Rows();

  ClearFeed();
  News().RefreshNews();
  Wait(0.5f);
  EXPECT_EQ(Read("Page/News"), "No news yet | Play a song and look again.");
  Picture("news-none");
}

TEST_F(NewsScreensTest, TheWidgetOpensAStoryWithAPlayingVideoAndLinks) {
  Wait(0.5f);
  EXPECT_EQ(Read("NewsWidget"), "Tips");
  Picture("news-widget");
  Tap("NewsWidget/Open");
  auto* video = FindComponents<VideoPlayerElement>().at(0);
  ASSERT_TRUE(TickUntil([&] { return video->State() == VideoPlayerElement::VideoPlayerElementState::Playing; }));
  const auto pixel = [&] { return video->VideoPlayer()->Picture()->Sample(0.5f, 0.8f).g; };
  const float first = pixel();
  EXPECT_TRUE(TickUntil([&] { return std::abs(pixel() - first) > 0.03f; })) << "the light in the box changes";
  Picture("news-video");

  ScrollToEnd();
  TapLinkIn(*Find("Sections/Text", "sound delay"));
  Tap("Sections/Link");
  const std::vector<std::string> expected = {
      "https://example.com/lumaro/en/calibration",
      "https://example.com/lumaro/en/tips?player=" + Ask<logic::UserBasicInfo>().Clide()};
  EXPECT_EQ(Opened(), expected);
  PressBack();
  EXPECT_TRUE(FindComponents<VideoPlayer>().empty());

  Ask<config::GameConfig>().FeatureFlags->ConvertNewsfeedsToContentStories_id = {};
  News().RefreshNews();
  Tap("NewsWidget/Open");
  EXPECT_EQ(FindAll("TextStoryDialog").size(), 1u);
  EXPECT_TRUE(Read("Sections/Text").starts_with("Every song is a paper theatre"));
  Picture("news-unconverted");
}

TEST_F(NewsScreensTest, AStoryPopsUpOnceAndItsGiftIsPresentedAfterIt) {
  ComeHome();
  EXPECT_EQ(OpenStory(), "(no story)") << "the player has not played enough";
  HavePlayed(3);
  ComeHome();
  EXPECT_EQ(OpenStory(), "A gift to begin with");
  EXPECT_EQ(Read("Sections/Gift"), "Claim your gift");
  Picture("news-popup");
  Tap("Gift/Claim");
  Picture("news-claimed");
  EXPECT_EQ(Read("Sections/Gift"), "Yours");
  Tap("Top/Leave", 3);
  Tap("Buttons/Claim", 3);
  EXPECT_EQ(Gems(), 40);
  Restart();
  EXPECT_EQ(OpenStory(), "(no story)");
}

TEST_F(NewsScreensTest, AGiftFromTheListIsPresentedWhenItsStoryCloses) {
  OpenNewsTab();
  Tap("Rows/Story");
  Tap("Gift/Claim");
  Tap("Top/Leave", 3);
  Picture("news-gift-from-list");
  EXPECT_EQ(Read("Content/Money"), "40");
}

TEST_F(NewsScreensTest, AGiftFromTheWidgetIsPresentedWhenItsStoryCloses) {
  auto& tips = *Ask<config::GameConfig>().NewsFeedConfig->NewsFeedsToShowOnHUD()[0];
  tips.NewsFeedId = Ask<NewsFeed>().NewsFeedStories[0].id;
  News().RefreshNews();
  Wait(0.5f);
  Tap("NewsWidget/Open");
  Tap("Gift/Claim");
  Tap("Top/Leave", 3);
  EXPECT_EQ(Read("Content/Money"), "40");
}

TEST_F(NewsScreensTest, AGermanPlayerGetsGermanButtons) {
  Ask<LocalisationSystem>().SetNewLanguage("de");
  ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(2);
  EXPECT_EQ(Read("NewsWidget"), "Tipps");
  Picture("news-widget-de");
  OpenNewsTab();
  Picture("news-list-de");
  Tap("Rows/Story");
  EXPECT_EQ(Read("Sections/Action"), "Zum Laden");
  Picture("news-story-de");
  Tap("Gift/Claim");
  EXPECT_EQ(Read("Sections/Gift"), "Gehört dir");
}

TEST_F(NewsScreensTest, ALanguageWithoutStoriesGetsTheEnglishOnes) {
  Lang::SetLanguage("fr");
  News().RefreshNews();
  OpenNewsTab();
  EXPECT_TRUE(Rows().starts_with("[A gift to begin with")) << Rows();
}

TEST_F(NewsScreensTest, AButtonOfAPopupLeadsAwayAndNoOtherPopupFollows) {
  AddStory("second", 99).popup = true;
  HavePlayed(3);
  News().RefreshNews();
  ComeHome();
  EXPECT_EQ(Read("Sections/Action"), "Go to the shop");
  Tap("Sections/Action", 2);
  EXPECT_TRUE(Shown<ShopScreen>());
  EXPECT_EQ(OpenStory(), "(no story)");
  Tap("Tabs/Play", 2);
  EXPECT_EQ(OpenStory(), "second");
}

TEST_F(NewsScreensTest, TemplatesThatCannotBeLoadedLeaveInputAndThePopupsFree) {
  auto& settings = *Ask<config::GameConfig>().NewsFeedConfig;
  settings.LiveopsContentNewsFeedTemplates()->popupPrefab_id = "gems_1";  // the asset is a picture and not a template
  settings.LiveopsNewsFeedTemplates()->feedPrefab_id = "gems_1";
  Ask<config::GameConfig>().FeatureFlags->ConvertNewsfeedsToContentStories_id = {};
  HavePlayed(3);
  News().RefreshNews();
  ComeHome();
  EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup());
  OpenNewsTab();
  EXPECT_EQ(Rows(), "[A gift to begin with | Today | New][Better with friends | Today | New]");
  Tap("Rows/Story");
  EXPECT_TRUE(CanTap("Tabs/Play"));
}

}  // namespace

}  // namespace lumaro
