#include "game/frontend/boxes/BoxesForTests.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/text/Lang.h"

namespace lumaro {

namespace {

class Boxes : public BoxesTest {
 protected:
  void PlayTheSongAndComeHome() {
    Tap("Page/Play");
    FinishTheSongAndComeHome();
  }
  void Film(std::string_view name, int pictures, float seconds) {
    for (int index = 0; index < pictures; ++index) {
      Picture(Concat(name, "-", index < 10 ? "0" : "", index));
      Wait(seconds);
    }
  }
};

TEST_F(Boxes, TheFirstSongFillsABoxWhoseCardsFillACaseThatGivesASongToPlay) {
  EXPECT_EQ(Slot(0), "0/80");
  PlayTheSongAndComeHome();
  EXPECT_EQ(Slot(0), "Start | 5 s");
  EXPECT_EQ(Slot(1), "20/80") << "what is left over begins the next";

  TapSlot(0);
  Picture("start");
  Tap("Buttons/Confirm");
  Picture("counting");
  PassMinutes(1);
  EXPECT_EQ(Slot(0), "Open | !");
  Picture("ready");

  Tap(*SlotObjects()[0], 0.4f);
  Film("opening", 40, 0.3f);
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(SongsOwned(), 4);
  const config::BeatmapTemplate* won = Ask<logic::UserBeatmaps>().Songs()[3].template_();
  EXPECT_EQ(won->Song()->GenreTags()[0]->idLabel, "pop") << "the genre of the case";
  EXPECT_TRUE(
      Read("OpenCaseFlow/Frame/Page/Song").starts_with("New song | " + Lang::Tran(won->Song()->SongTitleLoc())));

  Tap("Page/Continue", 2);
  Picture("home");
  EXPECT_EQ(Unseen(), "");
  EXPECT_EQ(Slot(0), "");
  EXPECT_EQ(Ask<PlaySongScreenModel>().CurrentBeatmapTemplate().get(), won);
  PlayTheSongAndComeHome();
  EXPECT_EQ(Ask<logic::UserBeatmaps>().Songs()[3].PlayedCount, 1);
  EXPECT_EQ(Slot(1), "Start | 1 min") << "only the first box is a welcome";
}

}  // namespace

}  // namespace lumaro
