#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/boxes/UserGachaBoxes.h"
#include "logic/campaign/commands/CampaignBoxCommands.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/IRewardSystem.h"

namespace lumaro::logic {

namespace {

class BoxesTest : public PlayerTest {
 protected:
  BoxesTest() {
    game->AddRecordBoxes();
    CreateSlots();
  }
  void CreateSlots() {
    Ask<UserCases>().OnSessionStarted();
    Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  }
  using PlayerTest::Run;
  template <class TAudit> int Run(std::uint32_t slot) {
    auto audit = New<TAudit>(game->root);
    audit->slotTemplate_id = slot;
    return Run(audit);
  }
  std::string Slots() {
    std::string text;
    auto& boxes = Ask<CampaignGachaBoxesSystem>();
    for (const auto& slot : boxes.GetActiveSlots()) {
      auto left = boxes.GetAmountToSkip(*slot.template_(), clock->Now());
      text += text.empty() ? "" : " | ";
      if (!slot.gachaBox) text += Concat(slot.currentAmount, "/", slot.requiredAmount);
      else
        text += slot.gachaBox->box()->idLabel +
                (left.IsSuccess()    ? Concat(", ", left.Amount, " gems")
                 : slot.countingDown ? ", ready"
                                     : "");
    }
    return text;
  }
  int Songs() { return int(profile->beatmaps->beatmaps.size()); }

  using Begin = commands::StartCountdownOnCampaignGachaBox_VexorAudit;
  using Open = commands::OpenCampaignGachaBox_VexorAudit;
  using Skip = commands::SkipOpeningOfCampaignGachaBox_VexorAudit;
  using Force = commands::PayToForceOpenCampaignGachaBox_VexorAudit;
};

TEST_F(BoxesTest, FromCoinsToSongs) {
  const struct {
    const char* what;
    std::function<int()> act;
    int expected;
    const char* slots;
    int songs;
  } steps[] = {
      {"two songs",
       [&] {
         Play(2);
         return 0;
       },
       0, "80/100 | 0/100", 1},
      {"the third fills a slot, and begins the next",
       [&] {
         Play(1);
         return 0;
       },
       0, "vinyl | 20/100", 1},
      {"nothing opens by itself", [&] { return Run<Open>(1); }, ErrorCodes::CampaignBox_InvalidState, "vinyl | 20/100",
       1},
      {"an empty slot cannot begin", [&] { return Run<Begin>(2); }, ErrorCodes::CampaignBox_NotReadyToCountdown,
       "vinyl | 20/100", 1},
      {"the countdown", [&] { return Run<Begin>(1); }, 0, "vinyl, 60 gems | 20/100", 1},
      {"15 minutes later",
       [&] {
         Wait(15);
         return Run<Open>(1);
       },
       ErrorCodes::CampaignBox_InvalidState, "vinyl, 45 gems | 20/100", 1},
      {"without gems", [&] { return Run<Skip>(1); }, ErrorCodes::CanNotAfford, "vinyl, 45 gems | 20/100", 1},
      {"an hour later",
       [&] {
         Wait(45);
         return 0;
       },
       0, "vinyl, ready | 20/100", 1},
      {"open", [&] { return Run<Open>(1); }, 0, "0/100 | 20/100", 2},
      {"more songs",
       [&] {
         Play(2);
         return 0;
       },
       0, "0/100 | vinyl", 2}};
  for (auto& step : steps) {
    Bytes before = Saved();
    ASSERT_EQ(step.act(), step.expected) << step.what;
    if (step.expected) EXPECT_EQ(Saved(), before) << step.what;
    EXPECT_EQ(Slots(), step.slots) << step.what;
    EXPECT_EQ(Songs(), step.songs) << step.what;
  }
}

TEST_F(BoxesTest, GemsBuyTimeAndCardsMakeSongs) {
  GiveGems(150);
  Play(5);
  ASSERT_EQ(Slots(), "vinyl | vinyl");
  ASSERT_EQ(Run<Begin>(1), 0);
  EXPECT_EQ(Run<Begin>(2), ErrorCodes::CampaignBox_NotReadyToCountdown) << "one at a time";
  Wait(20);
  EXPECT_EQ(Run<Force>(1), ErrorCodes::CampaignBox_CantSkip) << "it counts down already";
  EXPECT_EQ(Run<Skip>(1), 0);
  EXPECT_EQ(Gems(), 110) << "40 minutes";
  EXPECT_EQ(Run<Force>(2), 0);
  EXPECT_EQ(Gems(), 50) << "the whole hour";
  EXPECT_EQ(Songs(), 3);

  EXPECT_EQ(Ask<UserGachaBoxes>().GetNextGachaBox()->box()->idLabel, "cards") << "every third box";
  Play(3);
  EXPECT_EQ(Slots(), "cards | 20/100");
  ASSERT_EQ(Run<Begin>(1), 0);
  Wait(60);
  EXPECT_EQ(Run<Open>(1), 0);
  EXPECT_EQ(Songs(), 4) << "three cards open their case";
  const auto claims = Ask<UserTransactions>().GetSteps<CardsClaimedTransactionStep>();
  ASSERT_EQ(claims.size(), 1u);
  EXPECT_EQ(claims[0]->ChosenOption()->count, 3);
}

// The ids of slots are arbitrary numbers.
TEST_F(BoxesTest, ABoxThatIsReadyOutlivesTheCampaignsSongs) {
  constexpr std::uint32_t first = 4'000'000'000;
  game->config->CampaignGachaBoxSlots[0].id = first;
  game->config->CampaignGachaBoxesSettings->slots_id = {first, 2};
  game->config->GachaBoxSettings->GachaBoxPriority_id = {1};
  game->config->GachaBoxTemplates[0].PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  StartOver();
  CreateSlots();
  Play(5);
  ASSERT_EQ(Run<Begin>(first), 0);
  Wait(60);
  ASSERT_EQ(Slots(), "vinyl, ready | vinyl");
  for (std::uint32_t song = 2; song <= 8; ++song) {
    auto won = New<config::BeatmapRewardTemplate>(game->root);
    won->Beatmap_id = song;
    Ask<IRewardSystem>().AddRewardFromTemplate(won.get(), nullptr)->Complete();
  }
  EXPECT_EQ(Slots(), "vinyl, ready | 0/100") << "one song is left";
  EXPECT_EQ(Run<Open>(first), 0);
  EXPECT_EQ(Songs(), 9);
}

TEST_F(BoxesTest, TheWholeWaitMustBePaidFor) {
  const config::CampaignGachaBoxSlotTemplate& slot = game->config->CampaignGachaBoxSlots[0];
  GiveGems(59);
  Play(3);
  auto& boxes = Ask<CampaignGachaBoxesSystem>();
  EXPECT_FALSE(boxes.CanAffordSkip(slot, clock->Now())) << "it does not count down yet";
  ASSERT_EQ(Run<Begin>(1), 0);
  EXPECT_FALSE(boxes.CanAffordSkip(slot, clock->Now()));
  GiveGems(1);
  EXPECT_TRUE(boxes.CanAffordSkip(slot, clock->Now()));
}

TEST_F(BoxesTest, DevelopersLetCasesTakeMoreCards) {
  auto& cases = Ask<CasesSystem>();
  config::CaseTemplate& jazz = game->config->CardBoxes[0];
  cases.DebugTesting_SetAll_CanAddMoreCards(std::vector<config::CaseTemplate*>());
  EXPECT_FALSE(cases.GetOrCreateUnlockData(&jazz)->CanAddMoreCards);
  cases.DebugTesting_SetAll_CanAddMoreCards({});
  EXPECT_TRUE(cases.GetOrCreateUnlockData(&jazz)->CanAddMoreCards);
}

}  // namespace

}  // namespace lumaro::logic
