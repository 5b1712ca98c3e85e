#pragma once
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/services/news/LiveopsNewsController.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/interface.h"

namespace lumaro {

// The whole game for a player who can see news, with the shipped stories or with the test's own.
class NewsTest : public ShopTest {
 protected:
  void SetUp() override {
    ShopTest::SetUp();
    logic::FinishTutorial(Ask<logic::VexorLegacyClient>());
    News().RefreshNews();
  }

  LiveopsNewsController& News() { return Ask<LiveopsNewsController>(); }
  void HavePlayed(int count) {  // the last song in this session
    Cheat(vantor::commands::CheatType::SetBeatmapPlayCount, Beatmap("kites")->id, count);
    for (config::FtueFlag& flag : Ask<config::GameConfig>().FtueFlags)
      if (flag.idLabel == "has_played") Ask<logic::UserFtueFlags>().SetLocalClientFlag(&flag, /*shouldSet=*/true);
  }
  void ClearFeed() { Ask<newsfeed::NewsFeed>().NewsFeedStories.Clear(); }

  // Adds an active story without an end. The next refresh adds it to the list.
  template <class TStory = newsfeed::ContentStory> TStory& AddStory(const std::string& title, int order = 0) {
    auto& feed = Ask<newsfeed::NewsFeed>();
    auto story = New<TStory>(feed.Root());
    story->id = {.High64 = 0xab, .Low64 = ++storyCount};
    story->title = title;
    story->order = order;
    story->status = newsfeed::NewsFeedStoryStatus::Live;
    story->endTimeMsecs = std::numeric_limits<std::int64_t>::max();
    feed.NewsFeedStories.Add(story);
    return *story;
  }
  template <class TBlock> static TBlock& AddBlock(newsfeed::ContentStory& story) {
    auto block = New<TBlock>(story.Root());
    story.bodyContent.Add(block);
    return *block;
  }

 private:
  std::uint64_t storyCount = 0;
};

}  // namespace lumaro
