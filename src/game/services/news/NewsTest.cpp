#include "game/config/DeveloperSettings.h"
#include "game/services/news/LiveopsNewsRoosters.h"
#include "game/services/news/NewsGameForTests.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/profile/UserBasicInfo.h"
#include "net/hub/GameClock.h"

namespace lumaro {

namespace {

using newsfeed::NewsFeedStoryStatus;

// Returns "first* second". New stories have a star.
std::string Listed(const LiveopsNewsController& news) {
  std::string titles;
  for (const auto& info : news.ActiveNewsFeedStories())
    titles += Concat(titles.empty() ? "" : " ", info->HeaderText(), info->IsNew ? "*" : "");
  return titles;
}

TEST_F(NewsTest, WindowStatusAndRequirementsDecideWhatEachViewerSees) {
  const std::int64_t now = Ask<logic::VantorTime>().RealServerTimeWithCheatOffsetNow().UnixMilliseconds();
  ClearFeed();
  AddStory("starts", -1).startTimeMsecs = now;
  AddStory("ends").endTimeMsecs = now;
  AddStory("future").startTimeMsecs = now + 86'400'000;
  AddStory("unmet").requirements = {"unknown", "knows_the_game"};
  AddStory<newsfeed::MultiImageTextStory>("unknown", 5).requirements = {"never"};  // news must not use this requirement
  AddStory<newsfeed::PictureStory>("picture", std::numeric_limits<int>::max());
  auto& draft = AddStory("draft");
  draft.status = NewsFeedStoryStatus::Draft;
  draft.endTimeMsecs = 1;
  draft.requirements = {"knows_the_game"};

  const struct {
    NewsViewerType viewer;
    bool alwaysChecks;
    const char* listed;
  } cases[] = {
      {NewsViewerType::Default, false, "picture unknown* starts*"},
      {NewsViewerType::FutureViewer, false, "picture unknown* future* starts*"},
      {NewsViewerType::DraftViewer, false, "picture unknown* draft* starts*"},
      {NewsViewerType::DraftViewer, true, "picture unknown* starts*"}};
  for (const auto& c : cases) {
    Ask<DeveloperSettings>().NewsViewerAlwaysChecksRequirements.SetValue(c.alwaysChecks);
    Ask<DeveloperSettings>().NewsViewerType.SetValue(c.viewer);  // also refreshes the news
    EXPECT_EQ(Listed(News()), c.listed) << EnumName(c.viewer);
  }

  std::string active;
  for (const NewsFeedStory* story :
       ActiveNewsFeedStories(Ask<newsfeed::NewsFeed>(), DateTime::FromUnixMilliseconds(now), /*debug=*/false))
    active += story->title + " ";
  EXPECT_EQ(active, "picture unknown unmet starts ");

  Ask<config::GameConfig>().NewsFeedConfig->NewsActiveRequirement = nullptr;
  News().RefreshNews();
  EXPECT_EQ(News().NewStoryCount(), 0);
}

TEST_F(NewsTest, SeenIsDatedByTheClockAndNotByTheLastCommand) {
  As<GameClock>(&Ask<IClock>())->Add(TimeSpan::FromHours(1));
  const DateTime now = Ask<IClock>().Now();
  Ask<UserRoostersClient>().SetSeenDated(logic::DatedRoosterType::FriendRequests);
  const DateTime seen = Ask<logic::UserRoosters>().GetSeenDate(logic::DatedRoosterType::FriendRequests);
  EXPECT_NEAR(seen.UnixMilliseconds(), now.UnixMilliseconds(), 1000);
}

TEST_F(NewsTest, TheProfileRemembersAStoryUntilItLeavesTheFeed) {
  ClearFeed();
  AddStory("high", 5).popup = true;
  auto& low = AddStory("low", 1);
  low.popup = true;
  low.legacyId = 7;
  AddStory<newsfeed::ThemedTextStory>("themed", 0).popup = true;  // has no dialog
  News().RefreshNews();
  const DateTime firstListed = News().ActiveNewsFeedStories()[0]->TimeAdded();
  for (const char* title : {"low", "high"}) {
    ASSERT_TRUE(News().GetNewsFeedToPopup());
    EXPECT_EQ(News().GetNewsFeedToPopup()->HeaderText(), title);
    News().SetNewsFeedStorySeen(*News().GetNewsFeedToPopup());
  }
  const auto hasBadge = [this](const char* key) {
    return Ask<UserRoostersClient>().Contains(logic::RoosterQuery{key});
  };
  EXPECT_TRUE(hasBadge("lns_7"));

  low.legacyId = 8;  // the feed no longer contains story 7
  Restart();
  EXPECT_EQ(Listed(News()), "high low* themed");
  EXPECT_EQ(News().ActiveNewsFeedStories()[0]->TimeAdded(), firstListed);
  EXPECT_TRUE(hasBadge("lns_00000000000000ab0000000000000001"));
  EXPECT_FALSE(hasBadge("lns_7"));
  EXPECT_FALSE(Ask<logic::UserRoosters>().GetSeenDate("lnd_7"));

  Ask<LiveopsNewsRoosters>().ClearAllSeenRoosters();
  for (int more = 0; more < 200; ++more) AddStory("more");
  News().RefreshNews();
  EXPECT_EQ(News().NewStoryCount(), 202) << "more stories than the profile can date";
}

TEST_F(NewsTest, ThePlayersIdIsWrittenIntoACopyOfTheBody) {
  ClearFeed();
  auto& stored = AddStory("For [clide]");
  AddBlock<newsfeed::TextNewsFeedStoryContent>(stored).text = "[clide] and [clide], not [Clide]";
  AddBlock<newsfeed::URLButtonStoryContent>(stored).url = "https://example.com/?p=[clide]";
  News().RefreshNews();

  const std::string& id = Ask<logic::UserBasicInfo>().Clide();
  const auto& shown = *As<newsfeed::ContentStory>(News().ActiveNewsFeedStories()[0]->Story.get());
  EXPECT_EQ(shown.title, "For [clide]");
  EXPECT_EQ(
      As<newsfeed::TextNewsFeedStoryContent>(&shown.bodyContent[0])->text, Concat(id, " and ", id, ", not [Clide]"));
  EXPECT_EQ(As<newsfeed::URLButtonStoryContent>(&shown.bodyContent[1])->url, "https://example.com/?p=" + id);
  EXPECT_EQ(As<newsfeed::URLButtonStoryContent>(&stored.bodyContent[1])->url, "https://example.com/?p=[clide]");
}

}  // namespace

}  // namespace lumaro
