#include "core/time/GameClock.h"
#include "engine/platform/ScriptedServices.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/video/VideoForTests.h"
#include "engine/video/VideoPlayer.h"
#include "game/frontend/events/EventsForTests.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog.h"
#include "game/frontend/news/LiveopsNewsFeedDialog.h"
#include "game/frontend/news/sections/ContentStoryNewsFeedSectionsElement.h"
#include "game/frontend/news/sections/NewsfeedActions.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/services/news/NewsForTests.h"
#include "game/text/Lang.h"
#include "game/ui/video/VideoPlayerElement.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/config/features.h"
#include "model/imagestreaming.h"

namespace lumaro {

namespace {

using namespace newsfeed;

class NewsScreensTest : public NewsTest {
 protected:
  void SetUp() override {
    NewsTest::SetUp();
    PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  }
  static const auto& Opened() { return As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened; }

  void OpenNewsTab() {
    Tap("Tabs/Friends");
    Tap("Parts/News");
  }
  void ComeHome() {
    Tap("Tabs/Friends");
    Tap("Tabs/Play", 2);
  }
  static std::string Rows() {
    std::string rows;
    for (SceneObject* row : FindAll("Below"))
      if (row->GetComponentInParent<SocialScreen>()) rows += Concat("[", Read(*row), "]");
    return rows;
  }
  std::string OpenStory() { return Shown<LiveopsNewsFeedDialog>() ? Read("Story/View/Rows/Title") : "(no story)"; }
  void ScrollToEnd() {
    FindAll("Page/Story")[0]->GetComponent<ScrollView>()->SetNormalizedPosition({0, 0});
    Wait(0.1f);
  }
  // Taps the first link of the text, at the point nearest to the text's centre.
  void TapLinkIn(const SceneObject& text) {
    const Label& label = *text.GetComponent<Label>();
    const Ref<Camera> camera = text.GetComponentInParent<Canvas>()->RootCanvas()->PointerCamera();
    const Vec2 middle = Finger::MiddleOf(text);
    std::vector<Vec2> hits;
    for (float y = -96; y < 96; y += 8) {
      for (float x = -512; x < 512; x += 16)
        if (label.LinkAt(middle + Vec2{x, y}, camera) >= 0) hits.push_back({x, y});
    }
    ASSERT_FALSE(hits.empty());
    const Vec2 nearest = std::ranges::min(hits, {}, [](Vec2 offset) { return offset.Length(); });
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      Finger::Touch(phase, middle + nearest);
      Wait(0.05f);
    }
  }
};

TEST_F(NewsScreensTest, TheTabListsTheStoriesAndTheBadgesCountTheUnreadOnes) {
  Wait(0.5f);
  EXPECT_EQ(Read("Tabs/Friends"), "Friends | 3");
  OpenNewsTab();
  EXPECT_EQ(
      Rows(),
      "[A gift to begin with | Today | New][How to light the box | Today | New][Better with friends | Today | New]");
  Picture("news-list");
  Tap("Rows/Story");
  EXPECT_EQ(OpenStory(), "A gift to begin with");
  PressBack();
  EXPECT_TRUE(Rows().starts_with("[A gift to begin with | Today]["));
  EXPECT_EQ(Read("Parts/News/New"), "2");

  Tap(*Find("Rows/Story", "How to light"));
  EXPECT_EQ(OpenStory(), "How to light the box") << "the same dialog, with another story";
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
  TapLinkIn(*Find("Sections/Text", "calibrate"));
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
  EXPECT_TRUE(Read("Sections/Text").starts_with("Every song is a box"));
  Picture("news-unconverted");
}

TEST_F(NewsScreensTest, AStoryPopsUpOnceAndItsGiftIsPresentedAfterIt) {
  ComeHome();
  EXPECT_EQ(OpenStory(), "(no story)") << "the player has not played enough";
  HavePlayed(3);
  ComeHome();
  EXPECT_EQ(OpenStory(), "A gift to begin with");
  Picture("news-popup");
  Tap("Gift/Claim");
  EXPECT_EQ(Read("Sections/Gift"), "Claimed");
  Picture("news-claimed");
  Tap("Top/Leave", 2);
  Tap("Buttons/Claim", 3);
  TakeGoods("Buttons/Claim");
  EXPECT_EQ(Gems(), 25);
  Restart();
  EXPECT_EQ(OpenStory(), "(no story)");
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
  EXPECT_EQ(Read("Sections/Gift"), "Abgeholt");
}

TEST_F(NewsScreensTest, SectionsForATitleShowTheTitlesBlocksInPlaceOfTheBody) {
  ClearFeed();
  ContentStory& story = AddStory("story");
  AddBlock<TextNewsFeedStoryContent>(story).text = "body";
  auto heading = New<TextNewsFeedStoryContent>(story.Root());
  heading->text = "heading";
  story.titleContent.Add(heading);
  News().RefreshNews();
  OpenNewsTab();
  Tap("Rows/Story");
  EXPECT_EQ(Read("Sections"), "body");
  FindComponents<ContentStoryNewsFeedSectionsElement>().at(0)->Setup(
      News().ActiveNewsFeedStories()[0], /*showsTitleContent=*/true, {});
  Wait(0.1f);
  EXPECT_EQ(Read("Sections"), "heading");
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

TEST_F(NewsScreensTest, EveryActionHasATextAndLeadsToItsPlace) {
  auto& actions = Ask<NewsfeedActions>();
  for (int number = 0; number <= 17; ++number)
    EXPECT_TRUE(actions.GetTranslationForButtonAction(NewsfeedActions::GetButtonAction(Concat(number)).value()))
        << number;
  for (const char* unknown : {"", "gotoshop", "18", "-1"}) EXPECT_FALSE(NewsfeedActions::IsValidAction(unknown));

  const struct {
    const char* action;
    std::function<bool()> hasArrived;
  } cases[] = {
      {"GotoCustomisation_Emoji", [&] { return Shown<CustomisationsScreen>() && !FindAll("Page/Emotes").empty(); }},
      // No such event is running.
      {"GotoEvents_Totaliser", [&] { return Shown<EventsScreen>() && CanTouch("Tabs/Play"); }},
      {"GotoSocial_Newsfeed", [&] { return !Rows().empty(); }},
      {"GotoProfile_Journey", [&] { return Shown<ProfileScreen>() && !FindAll("Page/Road").empty(); }},
      {"GotoProfile_Stats", [&] { return Shown<ProfileScreen>() && FindAll("Page/Road").empty(); }},
      {"GotoSeason", [&] { return Shown<SeasonDialog>(); }},
      {"GotoThirdPartyLogin", [&] { return Shown<OptionsDialog>(); }}};
  for (const auto& c : cases) {
    actions.Perform(NewsfeedActions::GetButtonAction(c.action).value(), {});
    Wait(2);
    EXPECT_TRUE(c.hasArrived()) << c.action;
    PressBack();
  }
}

using NewsAndEventsTest = EventsTest;

TEST_F(NewsAndEventsTest, AStoryLeadsIntoTheRunningTotaliser) {
  Ask<NewsfeedActions>().Perform(NewsfeedActionButtonAction::GotoEvents_Totaliser, {});
  Wait(3);
  EXPECT_TRUE(Shown<TotaliserEvent_MainDialog>());
  PressBack();
  EXPECT_TRUE(Shown<EventsScreen>());
}

TEST_F(NewsScreensTest, BrokenPiecesShowAsBrokenAndTheRestOfTheStoryIsShown) {
  ClearFeed();
  AddStory<PictureStory>("without templates", 9);
  ContentStory& story = AddStory("broken");
  auto& picture = AddBlock<StreamableImageNewsFeedStoryContent>(story).image;
  picture = New<imagestreaming::StreamableImage>();
  picture->id = "junk";
  picture->url = "shipped://news-clip";
  AddBlock<StreamableVideoNewsFeedStoryContent>(story).url = "shipped://news-gift";
  AddBlock<TextNewsFeedStoryContent>(story);
  AddBlock<GenericNewsFeedStoryContent>(story);
  AddBlock<ActionButtonNewsFeedStoryContent>(story).action = "GotoNowhere";
  AddBlock<TextNewsFeedStoryContent>(story).text = "[link=\"javascript:alert(1)\"]unclosed [b";
  AddBlock<URLButtonStoryContent>(story).url = "file:///etc/passwd";
  AddBlock<URLButtonStoryContent>(story).url = "deeplinkreward:unknown";
  News().RefreshNews();
  OpenNewsTab();
  EXPECT_EQ(Rows(), "[broken | Today | New]");
  Tap("Rows/Story");
  ASSERT_TRUE(TickUntil([] { return !FindAll("Video/Broken").empty(); }));
  EXPECT_EQ(FindAll("Sections/Artwork/Broken").size(), 1u);
  EXPECT_EQ(Read("Sections"),
            "This video cannot be played. | <link=\"javascript:alert(1)\">unclosed <b | Open | Not available");
  Picture("news-broken");
  TapLinkIn(*FindAll("Sections/Text").at(0));
  Tap("Sections/Link");
  EXPECT_TRUE(Opened().empty());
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
  EXPECT_TRUE(CanTouch("Tabs/Play"));
}

}  // namespace

}  // namespace lumaro
