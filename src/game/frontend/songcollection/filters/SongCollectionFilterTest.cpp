/*
 * Tests the rules for switching filters and for matching songs, without any screens. The fixture
 * makes three filters and binds the model, the controller and their signals in a container of its
 * own. The tests then tap filters through the controller and read the result from the model.
 */
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "logic/RulesForTests.h"

namespace lumaro {

using FilterType = config::SongCollectionFilterType;

class SongCollectionFilterTest : public logic::PlayerTest {
 protected:
  void SetUp() override {
    auto settings = game->config->SongCollectionSettings = New<config::SongCollectionSettings>(game->root);
    for (auto [id, label] : {std::pair{1u, "all"}, {2u, "hard"}, {3u, "rock"}}) {
      auto filter = New<config::SongCollectionFilter>(game->root);
      filter->id = id;
      game->config->SongCollectionFilters.Add(filter);
      filter->idLabel = label;
      // The labels are just names for the expected texts. "hard" is really the filter for songs
      // that the player does not own, which the second test needs.
      filter->Type = id == 1 ? FilterType::AllSongs : id == 2 ? FilterType::UnownedSongs : FilterType::SongTag;
      settings->Filters_id.push_back(id);
    }
    settings->DefaultFilter_id = 1;
    menus.Bind<config::GameConfig>().FromInstance(game->config);
    menus.Bind<Signal<SongCollectionFilterChangedSignal>>();
    menus.Bind<Signal<SongCollection_ClearSearchEvent>>();
    menus.Bind<Signal<SongCollection_BeatmapVariantEvent>>();
    // Created by the test's other container and bound here as an instance, so that the controller
    // and the tests share one model.
    menus.Bind<SongCollectionFilterModel>().FromInstance(Ask<DiContainer>().Create<SongCollectionFilterModel>());
    menus.Bind<SongCollectionFilterController>();
    // Comes after all bindings, as the controller needs each of them.
    menus.Initialize();
    controller = menus.Resolve<SongCollectionFilterController>();
  }
  std::string Tap(int id) {  // returns the active filters after the tap
    controller->ToggleFilter(*game->config->GetSongCollectionFilterById(id));
    std::string on;
    for (const auto* filter : menus.Resolve<SongCollectionFilterModel>()->ActiveFilters())
      on += (on.empty() ? "" : " ") + filter->idLabel;
    return on;
  }
  DiContainer menus;
  SongCollectionFilterController* controller = nullptr;
};

TEST_F(SongCollectionFilterTest, OneIsAlwaysOn) {
  EXPECT_EQ(Tap(2), "hard") << "in place of all";
  EXPECT_EQ(Tap(3), "rock");
  EXPECT_EQ(Tap(3), "all") << "back to everything";
  EXPECT_EQ(Tap(1), "all") << "which cannot be switched off";

  game->config->SongCollectionSettings->EnableMultiFilters = true;
  EXPECT_EQ(Tap(2), "hard");
  // The second filter joins the first, in the order of the taps.
  EXPECT_EQ(Tap(3), "hard rock");
  // The default still replaces all others when several are allowed.
  EXPECT_EQ(Tap(1), "all");
}

TEST_F(SongCollectionFilterTest, SongsThatCannotBePlayedAreOnlyListedWhenAskedFor) {
  auto* model = menus.Resolve<SongCollectionFilterModel>();
  const config::BeatmapTemplate* kites = game->songs->GetBeatmapById(1);  // a song that the player owns
  EXPECT_TRUE(model->DoesBeatmapMatchActiveFilters(kites, /*isDisabledSong=*/false));
  // No filter for disabled songs is active, so being disabled is enough to hide a song that was
  // listed a line above.
  EXPECT_FALSE(model->DoesBeatmapMatchActiveFilters(kites, /*isDisabledSong=*/true));
  Tap(2);
  EXPECT_FALSE(model->DoesBeatmapMatchActiveFilters(kites, /*isDisabledSong=*/false)) << "only songs to win";
}

}  // namespace lumaro
