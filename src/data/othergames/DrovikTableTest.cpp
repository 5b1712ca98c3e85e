#include "data/othergames/DrovikTable.h"

#include <gtest/gtest.h>

#include "data/ProtoOutput.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/newsfeed.h"

namespace lumaro {

// Five rows; two of them have the same id.
TEST(DrovikTable, RowsAreReadWhenTheyAreAskedFor) {
  DrovikRoot root;
  const auto game = New<config::GameConfig>(root);
  const auto row = [&root](std::uint32_t id, const std::string& label) {
    auto currency = New<config::CurrencyDefinition>(root);
    currency->id = id;
    currency->idLabel = label;
    return currency;
  };
  for (std::uint32_t id : {7, 3, 12, 3, 9}) game->Currencies.Add(row(id, Concat("row ", game->Currencies.size())));
  DrovikTable<config::CurrencyDefinition> currencies(ToBytes(*game), config::GameConfig::info, "Currencies", root);
  EXPECT_EQ(currencies.Keys(), (std::vector<std::uint32_t>{7, 3, 12, 9}));

  auto three = currencies.Get(3);
  EXPECT_EQ(three->idLabel, "row 3") << "the later one";
  EXPECT_EQ(currencies.Get(3), three);
  EXPECT_EQ(currencies.Get(4), nullptr);
  EXPECT_EQ(currencies.LoadableItemsLeft(), 3);
  EXPECT_EQ(currencies.Count(), 4);

  currencies.Add(row(12, "new"));
  currencies.Remove(*row(9, "another object"));
  std::string labels;
  for (auto& each : currencies.ToArray()) labels += each->idLabel + ", ";
  EXPECT_EQ(labels, "row 3, row 0, new, ");
  EXPECT_EQ(currencies.LoadableItemsLeft(), 0);
}

TEST(DrovikTable, RowsCanHaveLongIds) {
  DrovikRoot root;
  const auto feed = New<newsfeed::NewsFeed>(root);
  for (std::uint64_t id : {5, 6}) {
    auto story = New<newsfeed::PictureStory>(root);
    story->id = {id, id};
    story->order = static_cast<int>(id);
    feed->NewsFeedStories.Add(story);
  }
  DrovikTable<newsfeed::NewsFeedStory> stories(ToBytes(*feed), newsfeed::NewsFeed::info, "NewsFeedStories", root);
  EXPECT_EQ(stories.Get({6, 6})->order, 6);
}

}  // namespace lumaro
