#include "game/devtools/qa/overlay/QAOverlayGameForTests.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

using ProgressPanels = QAOverlayTest;

TEST_F(ProgressPanels, ADeluxeSongComesWithItsUsualVersionAndTheNextVenueOpens) {
  OpenTab("Campaign");
  const int places = static_cast<int>(Choice(2).options.size());
  Type("Search for a title", "COMET");
  EXPECT_EQ(Choice(2).options.at(Choice(2).Value()), "Comet in a Jar");
  Tap("Unlock the deluxe song");
  EXPECT_EQ(static_cast<int>(Choice(2).options.size()), places - 1);
  const auto* usual = Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Beatmap("comet"));
  ASSERT_TRUE(usual);
  EXPECT_EQ(usual->HighestGrade(), Ask<logic::DeluxeBeatmaps>().GradeToAddSongToBox());

  const std::string venue = Choice(0).options.at(0);
  TapAndRestart("Collect its stars, and restart");
  auto& road = Ask<logic::UserStarMilestones>();
  ASSERT_TRUE(road.CurrentVenue());
  EXPECT_EQ(road.GetStarMilestoneTemplateForVenue(road.CurrentVenue())->idLabel, venue);
}

TEST_F(ProgressPanels, AGradeIsSeenAtHomeAndABadScoreChangesNothing) {
  OpenTab("Song");
  for (const char* text : {"", "NaN", "12e4", "99999999999", "-5", "0"}) {
    Type("Score", text);
    Tap("Set the score", 0.2f);
    EXPECT_EQ(Ask<logic::UserBeatmaps>().GetScoredBeatmapCount(), 0) << text;
  }
  Tap("lantern");
  Picture("qa-grade");
  CloseOverlay();
  EXPECT_NE(Read("PlaySongScreen").find("Lantern"), std::string::npos) << Read("PlaySongScreen");
  Picture("qa-grade-home");
}

TEST_F(ProgressPanels, AnAddedBoxIsReadyADayLater) {
  auto isReady = [this] {
    auto& boxes = Ask<logic::CampaignGachaBoxesSystem>();
    return boxes.CanBeClaimed(*boxes.GetActiveSlots()[0].template_(), Ask<logic::IVexorTime>().ExecutionTimestamp());
  };
  OpenTab("Boxes");
  Tap("Add song");
  CloseOverlay();
  Tap("Slots/Slot", 2);
  Picture("qa-box");
  Tap("Buttons/Confirm", 2);
  EXPECT_FALSE(isReady());
  OpenTab("Boxes");
  Tap("1 day");
  Picture("qa-skipped");
  EXPECT_TRUE(isReady());
}

TEST_F(ProgressPanels, GemsAreAddedAndTakenAndAllEmojisAreGiven) {
  OpenTab("Money");
  Choose(0, "gems");
  Tap("+1000");
  Tap("+10");
  CloseOverlay();
  EXPECT_NE(Read("CurrencyHUD").find("1,010"), std::string::npos) << Read("CurrencyHUD");
  OpenTab("Money");
  Choose(0, "gems");
  Tap("Empty it");
  Tap("Empty it");
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(), 0);

  OpenTab("Looks");
  ASSERT_FALSE(Choice(0).options.empty());
  Tap("Unlock all");
  EXPECT_TRUE(Choice(0).options.empty());
  for (const auto& card : Ask<logic::UserCallingCards>().Content())
    EXPECT_TRUE(Ask<logic::UserCallingCards>().IsUnlocked(card.id)) << card.idLabel;
}

}  // namespace

}  // namespace lumaro
