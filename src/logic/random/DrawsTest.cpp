#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/liveevents/SongSelectionCurator.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "logic/testing/Fair.h"
#include "model/config/flags.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/seasons.h"

namespace lumaro::logic {

namespace {

using Ids = std::vector<std::uint32_t>;

// The server uses the same seeds and must draw the same songs, or it refuses the player's commands. All expected
// numbers were computed independently of this code.
class DrawsTest : public PlayerTest {
 protected:
  enum Boxes : std::uint32_t { Vinyl = 1, SealedVinyl = 4, SealedCards = 5 };
  enum Events : std::uint32_t { Shuffle = 1, Totaliser = 2, Contest = 3 };

  DrawsTest() {
    Fair{*game};
    AddSealedCopy(SealedVinyl, game->config->GachaBoxTemplates.ById(Vinyl));
    AddSealedCopy(SealedCards, game->config->GachaBoxTemplates.ById(2));
    game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = SealedCards;
    SellContestSongs();
  }
  void AddSealedCopy(std::uint32_t id, const config::GachaBoxTemplate* box) {
    Ptr<config::GachaBoxTemplate> copy = DeepCopy(*box);
    copy->id = id;
    copy->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
    game->config->GachaBoxTemplates.Add(copy);
  }
  // The contest's box contains three of the songs 2 to 9.
  void SellContestSongs() {
    game->SwitchOn(&config::FeatureFlagsConfig::LeaderboardEventGachaPurchaseFlowEnabled_id);
    auto settings = New<config::LeaderboardEventBundleSettings>(game->root);
    settings->songCount = 3;
    game->config->ShopSettings->LeaderboardEventBundleSettings = settings;
    for (std::uint32_t id = 2; id <= 9; ++id) {
      auto song = New<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>(game->root);
      song->beatmap_id = id;
      song->canBuy = true;
      Event<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(Contest).segments[0].beatmaps.Add(song);
    }
  }
  // Songs with higher ids get a higher weight for boxes, and a lower one for totalisers.
  void WeighSongs() {
    for (config::SongTemplate& song : game->songs->Songs) {
      auto weights = New<config::SongSelectionWeighting>(game->root);
      weights->id = song.id;
      weights->box = int(song.id);
      weights->totaliser = 10 - int(song.id);
      game->songs->SongSelectionWeightings.Add(weights);
      song.SelectionWeighting_id = song.id;
    }
  }
  void OwnAllSongs() {
    for (std::uint32_t id = 2; id <= 9; ++id) {
      Ptr<model::BeatmapTO> song = DeepCopy(profile->beatmaps->beatmaps[0]);
      song->template_id = id;
      profile->beatmaps->beatmaps.Add(song);
    }
  }
  template <class TEvent> TEvent& Event(std::uint32_t id) {
    return *Cast<TEvent>(game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents.ById(id));
  }
  void SetNextSeeds(int seed) {
    Ask<UserRandoms>();
    profile->randoms->gachaSeed = seed - 1;
    profile->randoms->songSelectorSeed = seed - 1;
  }

  void Grant(const Ptr<config::BaseRewardTemplate>& reward) {
    Ask<IRewardSystem>().AddRewardFromTemplate(reward.get(), nullptr)->Complete();
  }
  void GrantBox(std::uint32_t id) {
    auto box = New<config::GachaBoxRewardTemplate>(game->root);
    box->GachaBox_id = id;
    Grant(box);
  }
  void GrantCard() {
    auto card = New<config::CardRewardTemplate>(game->root);
    card->card_id = 1;
    card->amount = 1;
    Grant(card);
  }
  void GrantCosmeticBox() {
    auto box = New<config::CosmeticGachaBoxRewardTemplate>(game->root);
    box->banners_id = {1, 2, 3};
    Grant(box);
  }
  void BuyThemedBox() {
    GiveGems(10);
    auto audit = New<commands::BuyShopThemedBox_VexorAudit>(game->root);
    audit->themeBox_id = 1;
    EXPECT_EQ(Run(audit), 0);
  }
  void BuyContestBox() {
    auto audit = New<commands::BuyLeaderboardEventBundleBox_VexorAudit>(game->root);
    audit->eventTemplate_id = Contest;
    EXPECT_EQ(Run(audit), 0);
  }
  void StartEvent(std::uint32_t id) {
    EXPECT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
    auto audit = New<commands::LiveOpsEvent_Start_VexorAudit>(game->root);
    audit->eventToStart_id = id;
    EXPECT_EQ(Run(audit), 0);
  }
  void TurnWheel() {
    StartEvent(Contest);
    Ask<UserCurrencies>().Increase(game->config->GetCurrencyById(6), 1, nullptr);
    auto audit = New<commands::ClaimLeaderboardEventReward_VexorAudit>(game->root);
    audit->game_id = Contest;
    EXPECT_EQ(Run(audit), 0);
  }
};

struct Counters {
  int gachaSeeds = 0;
  int songSeeds = 0;
  int casesOpened = 0;
  int songs = 1;
};

class SeedsTest : public DrawsTest {
 protected:
  // Uses a new player each time, so that no case depends on an earlier one.
  void Expect(const char* what, const std::function<void()>& act, Counters expected) {
    StartOver();
    Ask<UserCases>().OnSessionStarted();
    SetNextSeeds(1);
    act();
    EXPECT_EQ(profile->randoms->gachaSeed, expected.gachaSeeds) << what;
    EXPECT_EQ(profile->randoms->songSelectorSeed, expected.songSeeds) << what;
    EXPECT_EQ(Ask<UserCases>().NumCasesOpened(), expected.casesOpened) << what;
    EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), expected.songs) << what;
  }
};

TEST_F(SeedsTest, EachGrantTakesItsSeeds) {
  // Without this, a purchase would also refill these shelves.
  game->config->ShopSettings->ShopItemCollections.RemoveAt(0);
  game->config->ShopSettings->FeaturedSongSettings = nullptr;
  Expect("gems", [&] { Grant(game->Money(5)); }, {});
  Expect("a box filled when made", [&] { GrantBox(Vinyl); }, {.gachaSeeds = 1, .songs = 2});
  Expect("a box filled when opened", [&] { GrantBox(SealedVinyl); }, {.gachaSeeds = 1, .songSeeds = 1, .songs = 2});
  Expect("a card", [&] { GrantCard(); }, {.gachaSeeds = 2, .songSeeds = 2, .casesOpened = 2});
  Expect("a box of cosmetics", [&] { GrantCosmeticBox(); }, {.gachaSeeds = 1});
  Expect("a themed box", [&] { BuyThemedBox(); }, {.gachaSeeds = 1, .songs = 3});
  Expect("the box of a contest", [&] { BuyContestBox(); }, {.gachaSeeds = 1, .songs = 4});
  Expect("a turn of the wheel", [&] { TurnWheel(); }, {.gachaSeeds = 1});
  Expect("a shuffle of one song", [&] { StartEvent(Shuffle); }, {.songSeeds = 1});
  Expect("a totaliser's songs", [&] { StartEvent(Totaliser); }, {.songSeeds = 1});
}

const struct {
  int seed;
  Ids picked;
  Ids pickedByWeight;
  Ids curated;
  Ids inContestBox;
} kDraws[] = {{1, {6, 2, 7}, {9, 2, 4}, {1, 5, 3}, {5, 6, 4}},
              {42, {5, 6, 2}, {6, 7, 2}, {2, 1, 3}, {9, 3, 8}},
              {123456789, {7, 4, 3}, {9, 4, 7}, {9, 5, 6}, {4, 5, 3}}};

TEST_F(DrawsTest, ThePicker) {
  config::BeatmapPickerTemplate* picker = game->config->GachaBoxTemplates.ById(Vinyl)->BeatmapPicker.get();
  picker->PullCount = 3;
  const auto pick = [&](int seed) {
    return Ask<BeatmapPickerSystem>().Evaluate(picker, VexorRandom(seed))->beatmaps_id;
  };
  for (auto& draw : kDraws) EXPECT_EQ(pick(draw.seed), draw.picked) << draw.seed;
  WeighSongs();
  for (auto& draw : kDraws) EXPECT_EQ(pick(draw.seed), draw.pickedByWeight) << draw.seed;
  for (config::SongSelectionWeighting& weights : game->songs->SongSelectionWeightings) weights.box = 0;
  for (auto& draw : kDraws) EXPECT_EQ(pick(draw.seed), draw.picked) << "a box that was paid for gives songs";
}

TEST_F(DrawsTest, TheCurator) {
  WeighSongs();
  OwnAllSongs();
  const auto& criteria = Event<liveopseventconfig::LiveOpsTotaliserEventTemplate>(Totaliser).songSelectionCriteria;
  criteria->selectionGroupSet()->selections[0].weighting = 1;
  for (auto& draw : kDraws) {
    SetNextSeeds(draw.seed);
    Ids curated;
    for (const BeatmapTemplate* song : Ask<SongSelectionCurator>().Cmd_SelectBeatmaps(criteria.get(), {}))
      curated.push_back(song->id);
    EXPECT_EQ(curated, draw.curated) << draw.seed;
  }
}

TEST_F(DrawsTest, TheBoxOfAContest) {
  WeighSongs();  // the weights must not affect this draw
  for (auto& draw : kDraws) {
    StartOver();
    SetNextSeeds(draw.seed);
    BuyContestBox();
    Ids won;
    for (const model::BeatmapTO& song : Ask<UserBeatmaps>().Songs())
      if (song.template_id != 1) won.push_back(song.template_id);
    EXPECT_EQ(won, draw.inContestBox) << draw.seed;
  }
}

TEST_F(DrawsTest, AContestsFirstBoxIsFreeAndHoldsTheSongThatThePlayerChose) {
  auto given = New<config::FtueFlag>(game->root);
  given->id = 1;
  game->config->FtueFlags.Add(given);
  game->config->LiveOpsLeaderboardEventSettings->ftureFirstFreeSongGivenFlag_id = given->id;
  game->config->ShopSettings->LeaderboardEventBundleSettings->songCount = 1;
  game->config->ShopSettings->LeaderboardEventBundleSettings->boxPurchaseCurrency_id = 1;
  Event<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(Contest).playlistBundleGemCost = 20;
  auto buy = New<commands::BuyLeaderboardEventBundleBox_VexorAudit>(game->root);
  buy->eventTemplate_id = Contest;
  buy->optionalIntendedBeatmap_id = 7;
  EXPECT_EQ(Run(buy), 0);
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(game->songs->GetBeatmapById(7)));
  EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), 2);
  EXPECT_EQ(Run(buy), ErrorCodes::ShopLeaderboardEventBundleBox_CanNotAfford);
}

}  // namespace

}  // namespace lumaro::logic
