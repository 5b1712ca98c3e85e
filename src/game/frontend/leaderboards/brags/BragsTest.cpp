#include "engine/assets/SceneManager.h"
#include "engine/ui/InputField.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/leaderboards/brags/EmojiSelectorDialog.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/social/SocialOnlineGameForTests.h"
#include "game/text/Lang.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

namespace {

using BragsTest = SocialTest;

// Tests two accounts on one device, one after the other, with one server.
TEST_F(BragsTest, OnePlayerSharesAndBragsAndTheOtherFindsBothInTheFeed) {
  auto takeName = [&](const char* name) {
    Tap("Tabs/Friends");
    Tap("Parts/People");
    Tap("ChooseName");
    FindAll("Content/Name").at(0)->GetComponent<InputField>()->SetText(name);
    Tap("Buttons/Continue", 4);
  };
  takeName("Ilka");
  const std::string ilkasClide = OwnClide(), ilka = PlayAs("");
  takeName("Boris");
  Ask<Signal<AddFriendEvent>>().Dispatch({&Ask<SocialPlayers>().GetOrCreatePlayer(ilkasClide)});
  Wait(2);

  const std::string boris = PlayAs(ilka);
  Tap("Tabs/Friends", 3);
  Tap("Friend/Accept", 3);
  PlayAs(boris);
  Tap("Tabs/Play", 2);
  const Ptr<BeatmapTemplate> song = Song();
  server->Control(Concat("player?clide=", ilkasClide, "&name=Ilka&score=1000&board=", BoardOf(*song)));
  Reach("moths", 3);
  Ask<DeveloperSettings>().DebugSettings_EnableScoreShareFeature.SetValue(true);
  auto& home = Ask<PlaySongScreenController>();
  home.TryPlaySong(
      {&home, [](logic::GameSetup& setup) { setup.Behaviour = logic::GameSetup::GameBehaviour::StartAndAutoComplete; }},
      {});
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Wait(1);
  Tap("Buttons/Share");
  Tap("Buttons/Share", 2);  // of the dialog
  Tap("Button_Continue", 2);
  Tap("Home");
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(3);
  const std::string best =
      Lang::Number(Ask<logic::UserBeatmaps>().GetOwnedBeatmap(song.get())->HighestScore->absoluteScore).ToString();
  const std::string total =
      Lang::Number(
          Ask<logic::UserBeatmaps>().CalculateTotalSongsScore(config::BeatmapVariantType::Regular)->absoluteScore)
          .ToString();
  const int stars = Ask<logic::UserGrades>().TotalStarsEarned();
  Tap("Friends/Rank", 3);
  Picture("online-board");
  Tap("Content/Brag");
  FindComponents<EmojiSelectorElement>().back()->SetLocked(true);
  Tap("Emoji/Locked");
  Picture("online-emoji");
  EXPECT_EQ(Read("Content/Locked"), "You haven’t won this emote yet.");
  Tap("Grid/Emoji");
  Tap("Buttons/Send", 3);

  PlayAs(ilka);
  Tap("Tabs/Friends", 3);
  Picture("online-feed");
  EXPECT_TRUE(Read("Rows/Brag").starts_with(Concat("Boris | ", best))) << Read("Rows/Brag");
  EXPECT_TRUE(Read("Rows/Share").starts_with(Concat("Boris | ", best))) << Read("Rows/Share");
  Tap("Foot/Like");
  Picture("online-liked");
  EXPECT_FALSE(CanTap("Foot/Like"));
  Tap("Top/League", 3);
  Picture("online-league");
  EXPECT_TRUE(Read("Rows/Row").starts_with(Concat("1 | Boris | ", total, " | ", stars))) << Read("Rows/Row");
}

}  // namespace

}  // namespace lumaro
