#include "engine/video/VideoForTests.h"
#include "game/frontend/events/EventsGameForTests.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog.h"
#include "game/frontend/news/FrontendNewsGameForTests.h"
#include "game/frontend/news/sections/ContentStoryNewsFeedSectionsElement.h"
#include "game/frontend/news/sections/NewsfeedActions.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "model/imagestreaming.h"

namespace lumaro {

namespace {

using namespace newsfeed;

using NewsSections = FrontendNewsTest;

TEST_F(NewsSections, SectionsForATitleShowTheTitlesBlocksInPlaceOfTheBody) {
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

TEST_F(NewsSections, EveryActionHasATextAndLeadsToItsPlace) {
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
      {"GotoEvents_Totaliser", [&] { return Shown<EventsScreen>() && CanTap("Tabs/Play"); }},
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

TEST_F(NewsSections, BrokenPiecesShowAsBrokenAndTheRestOfTheStoryIsShown) {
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
  Picture("news-without-picture");
  Tap("Rows/Story");
  ASSERT_TRUE(TickUntil([] { return !FindAll("Video/Broken").empty(); }));
  EXPECT_EQ(FindAll("Sections/Artwork/Broken").size(), 1u);
  EXPECT_EQ(Read("Sections"),
            "This video can’t be played. | <link=\"javascript:alert(1)\">unclosed <b | Open | Not available");
  Picture("news-broken");
  TapLinkIn(*FindAll("Sections/Text").at(0));
  Tap("Sections/Link");
  EXPECT_TRUE(Opened().empty());
}

using NewsAndEventsTest = EventsTest;

TEST_F(NewsAndEventsTest, AStoryLeadsIntoTheRunningTotaliser) {
  Ask<NewsfeedActions>().Perform(NewsfeedActionButtonAction::GotoEvents_Totaliser, {});
  Wait(3);
  EXPECT_TRUE(Shown<TotaliserEvent_MainDialog>());
  PressBack();
  EXPECT_TRUE(Shown<EventsScreen>());
}

}  // namespace

}  // namespace lumaro
