#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/rewards/IRewardSystem.h"
#include "model/config/requirements.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

namespace {

// Nine songs, of which the player owns the first. Three cards fill the case "jazz case".
class CasesTest : public PlayerTest {
 protected:
  CasesTest() { game->AddRecordBoxes(); }
  // The songs that the case shows, then those that its cards can still give.
  std::string Songs() {
    auto& cases = Ask<CasesSystem>();
    cases.ClearCaches();
    const CasesSystem::CaseUnlockData& songs = *cases.GetOrCreateUnlockData(&game->config->CardBoxes[0]);
    std::string text;
    for (const auto& song : songs.AvailableSongs) text += Concat(song.Beatmap->id, " ");
    text += "|";
    for (const auto& song : songs.AvailableSongsWithAllocatedRemoved) text += Concat(" ", song.Beatmap->id);
    return text;
  }
};

TEST_F(CasesTest, ACaseCanNameItsSongsAndTheirOrder) {
  auto& group = game->config->GachaBoxTemplates.ById(3)->BeatmapPicker->SelectionGroups[0];
  group.AvailableSongs = false;
  group.CuratedSongs_id = {7, 1, 9, 4, 3};
  EXPECT_EQ(Songs(), "7 9 4 3 | 7 9 4") << "the next box gives song 3";
  group.BeatmapCount = 3;
  EXPECT_EQ(Songs(), "7 9 | 7") << "the first three, of which the player owns one";
  EXPECT_EQ(profile->randoms->gachaSeed, 0) << "a look takes no seed";

  group.BeatmapCount = -1;
  Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  Play(3);
  const std::uint32_t promised = profile->campaignGachaBoxSlots->slots[0].gachaBox->beatmapSelection->beatmaps_id.at(0);
  group.CuratedSongs_id = {9, promised, 2, 3};
  EXPECT_EQ(Songs().find(Concat(promised)), std::string::npos) << "another box holds it";
}

TEST_F(CasesTest, ACaseTakesNoCardsOnceABoxHoldsItsLastSong) {
  for (config::VenueTemplate& venue : game->config->Venues) venue.numCampaignSongs = 2;
  Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  for (const bool isInBox : {false, true}) {
    Play(isInBox ? 1 : 2);  // the third play fills the box
    EXPECT_EQ(Ask<CasesSystem>().CanGetMoreCasesOfType(&game->config->CardBoxes[0]), !isInBox);
  }
}

TEST_F(CasesTest, ACaseThatOpensAfterSomeSongsTakesCardsAtOnce) {
  config::CaseTemplate& jazz = game->config->CardBoxes[0];
  auto played = New<config::RequireBeatmapsPlayedCount>(game->root);
  played->numPlays = 1;
  played->numPlaysComparer = config::ComparisonOperator::GreaterThan;
  jazz.requirement = New<config::RequirementTemplate>(game->root);
  jazz.requirement->requirements.Add(played);
  for (const bool isOpen : {false, true}) {
    Play(1);
    EXPECT_EQ(Ask<CasesSystem>().CanGetMoreCasesOfType(&jazz), isOpen);
  }
}

TEST_F(CasesTest, ACaseOpensAndClosesWithItsConditionWhateverChangesIt) {
  config::CaseTemplate& jazz = game->config->CardBoxes[0];
  auto rich = New<config::RequireCurrency>(game->root);
  rich->currency_id = game->gems->id;
  rich->comparer = config::ComparisonOperator::GreaterThan;
  jazz.requirement = New<config::RequirementTemplate>(game->root);
  jazz.requirement->requirements.Add(rich);
  const auto takesCards = [&] { return Ask<CasesSystem>().CanGetMoreCasesOfType(&jazz); };
  EXPECT_FALSE(takesCards());
  GiveGems(5);
  EXPECT_TRUE(takesCards());
  ASSERT_TRUE(Ask<UserCurrencies>().TryDecrease(game->gems.get(), 5, nullptr));
  EXPECT_FALSE(takesCards());
}

TEST_F(CasesTest, AReturningPlayerGetsTheLowerPriceOfAnUpdate) {
  const struct {
    int stored, inContent, afterwards;
  } cases[] = {{110, 60, 60}, {40, 60, 40}, {60, 60, 60}};
  for (const auto& each : cases) {
    StartOver();
    config::CaseTemplate& jazz = game->config->CardBoxes[0];
    jazz.countRequiredToOpenCase = {each.stored};
    Ask<UserCases>().OnSessionStarted();
    jazz.countRequiredToOpenCase = {each.inContent};
    Ask<UserCases>().OnSessionStarted();
    EXPECT_EQ(Ask<UserCases>().GetCardCountRequiredToOpenCase(&jazz), each.afterwards) << each.stored;
  }
}

TEST_F(CasesTest, ACaseThatOnlyWildCardsFillGivesItsSong) {
  game->config->CaseSettings->allCardBoxes_id.clear();
  game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = 2;
  game->config->GachaBoxTemplates.ById(2)->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  StartOver();
  Ask<UserCases>().OnSessionStarted();
  auto cards = New<config::CardRewardTemplate>(game->root);
  cards->card_id = 1;
  cards->amount = 4;
  const Ref<Transaction> transaction = Ask<IRewardSystem>().CreateTransaction(RewardSource::ClaimableReward);
  Ask<IRewardSystem>().AddRewardFromTemplate(cards.get(), transaction.get());
  transaction->Complete();
  EXPECT_EQ(Ask<UserCases>().GetCardCountForCase(&game->config->CardBoxes[0]), 1);
}

TEST_F(CasesTest, TheLastSongExchangesTheCardsThatWereSavedForIt) {
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  Ask<UserCases>();
  auto saved = New<model::CaseAndCountTO>(game->root);
  saved->caseTemplate_id = 1;
  saved->count = 2;
  profile->cases->cards.Add(saved);
  const config::CaseTemplate* jazz = &game->config->CardBoxes[0];
  const int gems = Gems();
  for (std::uint32_t song = 2; song <= 9; ++song) {
    EXPECT_EQ(Ask<UserCases>().GetCardCountForCase(jazz), 2) << song;
    auto reward = New<config::BeatmapRewardTemplate>(game->root);
    reward->Beatmap_id = song;
    auto transaction = Ask<IRewardSystem>().CreateTransaction(RewardSource::ClaimableReward);
    Ask<IRewardSystem>().AddRewardFromTemplate(reward.get(), transaction.get());
    transaction->Complete();
  }
  EXPECT_EQ(Ask<UserCases>().GetCardCountForCase(jazz), 0);
  EXPECT_EQ(Gems(), gems + 7);
  EXPECT_EQ(Ask<UserTransactions>().GetUnseenSteps<CurrencyTransactionStep>(RewardSource::CaseCards).size(), 1u)
      << "the screen of the last song does not show them";
}

TEST_F(CasesTest, WildCardsBesideTheLastSongBecomeSomethingElse) {
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = 2;
  game->config->GachaBoxTemplates.ById(2)->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  auto wild = New<config::CardTemplate>(game->root);
  wild->id = 2;
  wild->CaseChoices_id = {1};
  game->config->Cards.Add(wild);
  auto cards = New<config::CardRewardTemplate>(game->root);
  cards->set_card(wild.get());
  cards->amount = 20;
  for (const bool songComesFirst : {false, true}) {
    SCOPED_TRACE(songComesFirst);
    StartOver();
    auto& rewards = Ask<IRewardSystem>();
    const auto win = [&](std::uint32_t song, const Ref<Transaction>& bundle) {
      auto reward = New<config::BeatmapRewardTemplate>(game->root);
      reward->Beatmap_id = song;
      rewards.AddRewardFromTemplate(reward.get(), bundle.get());
    };
    const Ref<Transaction> bundle = rewards.CreateTransaction(RewardSource::LiveOpsBundle);
    for (std::uint32_t song = 2; song <= 8; ++song) win(song, bundle);
    if (songComesFirst) win(9, bundle);
    rewards.AddRewardFromTemplate(cards.get(), bundle.get());
    if (!songComesFirst) win(9, bundle);
    bundle->Complete();
    EXPECT_EQ(Gems(), 7);
    EXPECT_TRUE(Ask<UserTransactions>().GetUnseenSteps<GachaBoxTransactionStep>().empty()) << "there is no choice left";
  }
}

}  // namespace

}  // namespace lumaro::logic
