#include "engine/assets/Resources.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/songinfo/SmoothSwitchSongElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/robot/GameForTests.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

class SongCarouselTest : public GameTest {
 protected:
  SceneObject* Show(std::string_view name) {
    Transform* page = FindAll("PlaySongScreen/Frame/Page").at(0)->Transform();
    SceneObject* shown =
        Ask<EngineFactory>().InstantiateFromPrefab(Resources::Load<SceneObject>(Concat("Managed/song/", name)), page);
    shown->Transform()->SetAsFirstSibling();
    return shown;
  }
  SongCarouselView& Advertise(std::string_view look, std::vector<std::string> labels) {
    auto* carousel = Show(look)->GetComponent<SongCarouselView>();
    SongCarouselView::Beatmaps songs;
    for (const std::string& label : labels) songs.push_back(Beatmap(label));
    carousel->Setup(songs, {carousel, [this](config::BeatmapTemplate* song) { played += song->idLabel + " "; }});
    return *carousel;
  }
  static const config::SongTemplate* InTheMiddle(const SongCarouselView& carousel) {
    const auto distance = [middle = Finger::MiddleOf(*carousel.Owner()).x](const SongInfoElement* cover) {
      return std::abs(Finger::MiddleOf(*cover->Owner()).x - middle);
    };
    return std::ranges::min(carousel.Owner()->GetComponentsInChildren<SongInfoElement>(), {}, distance)
        ->DrawnSong.get();
  }
  std::string PlayedIn(float seconds) {
    Wait(seconds);
    return std::exchange(played, {});
  }
  std::string played;
};

TEST_F(SongCarouselTest, GoesRoundAndStandsStillWhileItIsCovered) {
  SongCarouselView& carousel = Advertise("CarouselStrip", {"ferry", "tram", "comet"});
  carousel.SetSendSetMusicEvents(true);
  EXPECT_EQ(PlayedIn(16), "ferry tram comet ferry ");
  carousel.PauseBehaviour(true);
  EXPECT_EQ(PlayedIn(10), "");
  carousel.PauseBehaviour(false);
  EXPECT_EQ(PlayedIn(4), "ferry ") << "its song again, for a whole turn";
  carousel.ChooseBeatmap(Beatmap("comet"));
  EXPECT_EQ(PlayedIn(2), "comet ");
  EXPECT_EQ(InTheMiddle(carousel), Beatmap("comet")->Song());

  const auto* mirror = Show("CarouselMirror")->GetComponentInChildren<SmoothSwitchSongElement>();
  Wait(0.1f);
  Picture("carousel");
  EXPECT_EQ(mirror->Current().DrawnSong.get(), Beatmap("comet")->Song()) << "a mirror that comes later catches up";
}

TEST_F(SongCarouselTest, ASingleSongStaysAndNoneIsSilent) {
  SongCarouselView& carousel = Advertise("Carousel", {"tram"});
  EXPECT_EQ(PlayedIn(12), "tram ");
  carousel.Clear();
  EXPECT_EQ(PlayedIn(6), "");
}

}  // namespace lumaro
