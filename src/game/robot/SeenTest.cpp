// Tests that the game really draws its menus and songs. What is switched off for a moment must change the picture.
#include <set>

#include "engine/render/Renderer.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/robot/GameForTests.h"
#include "game/robot/careless/Sight.h"
#include "game/robot/careless/Surroundings.h"
#include "game/ui/widgets/Cover.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/Surface.h"

namespace lumaro {

namespace {

class SeenTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
    display = Display::Open("Test", kWidth, kHeight);
    ASSERT_TRUE(display);
    Screen::Tell(*display);
    FrameTurns::At(Turn::Drawing).Remove(&Camera::RenderAll);
    Wait(1);
  }

  // Returns the places that change when the components are off.
  template <class T> std::vector<bool> PlacesOf(const std::vector<T*>& components) {
    const std::vector<std::uint32_t> with = Look();
    for (T* each : components) each->SetEnabled(false);
    const std::vector<std::uint32_t> without = Look();
    for (T* each : components) each->SetEnabled(true);
    std::vector<bool> changes(with.size());
    for (std::size_t i = 0; i < with.size(); ++i) changes[i] = with[i] != without[i];
    return changes;
  }

  // Returns the names of the graphics of this kind that belong to the screen, but cannot be seen.
  template <class T> std::string Unseen(std::string_view screen) {
    std::vector<T*> graphics;
    for (T* each : FindAll(screen).at(0)->template GetComponentsInChildren<T>())
      if (each->ActiveAndEnabled() && IsInWindow(*each)) graphics.push_back(each);
    EXPECT_FALSE(graphics.empty());
    const std::vector<bool> changes = PlacesOf(graphics);
    std::string unseen;
    for (const T* each : graphics) {
      const Vec2 middle = Finger::MiddleOf(*each->Owner());
      bool isSeen = false;
      for (int y = std::max(0, int(middle.y) - 10); y < std::min(kHeight, int(middle.y) + 10); ++y)
        for (int x = std::max(0, int(middle.x) - 20); x < std::min(kWidth, int(middle.x) + 20); ++x)
          isSeen = isSeen || changes[std::size_t(y) * kWidth + x];
      if (!isSeen) unseen += Concat(each->Placement()->Parent()->Name(), "/", each->Owner()->Name(), " ");
    }
    return unseen;
  }

 private:
  std::vector<std::uint32_t> Look() {
    Camera::RenderAll();
    return display->ReadPixels();
  }
  static bool IsInWindow(const Component& graphic) {
    const Vec2 middle = Finger::MiddleOf(*graphic.Owner());
    return middle.x > 0 && middle.x < kWidth && middle.y > 0 && middle.y < kHeight;
  }

  static constexpr int kWidth = 270, kHeight = 585;
  std::unique_ptr<Display> display;
};

TEST_F(SeenTest, EachTextAndEachPictureOfTheMenusIsDrawn) {
  const auto check = [this](const char* screen) {
    SCOPED_TRACE(screen);
    EXPECT_EQ(Unseen<Label>(screen), "");
    EXPECT_EQ(Unseen<Icon>(screen), "");
    EXPECT_EQ(Unseen<Surface>(screen), "");
  };
  check("PlaySongScreen");
  Tap("Tabs/Shop", 2);
  check("ShopScreen");
  EXPECT_EQ(Unseen<Cover>("ShopScreen"), "");
}

// The numbers are about half of the pixels on which each part is seen.
TEST_F(SeenTest, EachPartOfASongIsDrawnAtItsHighestStreak) {
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  Wait(4);
  Ask<Signal<VisualIntensityChange_Event>>().Dispatch({3, /*Instant=*/true});
  Wait(1);
  std::map<std::string, std::vector<Renderer*>> parts;
  for (Renderer* each : Renderer::Visible()) parts[each->Owner()->Name()].push_back(each);
  const std::pair<const char*, int> expected[] = {
      {"Box", 90'000},   {"Figures", 1'300}, {"TrackMesh", 40'000}, {"Light", 15'000}, {"BarLight", 10'000},
      {"Band", 4'000},   {"Bars", 2'500},    {"Line", 500},         {"Body", 4'000},   {"Ground", 6'000},
      {"Shadow", 1'700}, {"Haze", 3'000},    {"Glow", 7'000},       {"Sparks", 10}};
  for (const auto& [part, pixels] : expected)
    EXPECT_GT(std::ranges::count(PlacesOf(parts[part]), true), pixels) << part;

  const auto* cover = As<Texture2D>(FindAll("Circle/Artwork").at(0)->GetComponent<RawImage>()->Picture());
  ASSERT_TRUE(cover);
  EXPECT_NEAR(cover->Sample(0.5f, 0.5f).a, 0.55f, 0.1f) << "the score is easy to read in front of it";
  EXPECT_LT(cover->Sample(0.5f, 0).a, 0.01f) << "it has no edge";
}

TEST_F(SeenTest, TheEffectForAMissedStarStaysOnTheScreen) {
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  Wait(4);
  Ask<IRhythmGameHUD>().ShowStarCollectedEvent(/*screenPosition=*/{200, 5, 0}, /*starIndex=*/0);
  Wait(0.2f);
  const Vec2 middle = Finger::MiddleOf(*FindAll("StarCollected/Star").at(0));
  EXPECT_GT(middle.y, 0.09f * static_cast<float>(Screen::Height()));
}

// Some pieces are shown only for a moment, such as the words for a streak.
TEST_F(SeenTest, EachPieceInFrontOfASongIsSeenUntilItsEnd) {
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  std::vector<Ref<Graphic>> pieces;
  std::set<std::string> unseen;
  for (const char* part : {"RhythmGameHUD/Visuals", "RhythmGameAccuracyFeedback/All"})
    for (Graphic* piece : FindAll(part).at(0)->GetComponentsInChildren<Graphic>(/*includeInactive=*/true)) {
      pieces.push_back(piece);
      unseen.insert(Surroundings::PathInScreen(*piece->Placement()));
    }
  // Some belong to deluxe songs or to events. The pause button has no text.
  std::erase_if(unseen, [](const std::string& path) {
    return std::ranges::any_of(std::array{"/Gold", "/Event/", "/Ticker/", "/Pause/Text"}, [&path](const char* other) {
      return path.find(other) != std::string::npos;
    });
  });
  const auto allAreSeen = [&] {
    for (const Ref<Graphic>& piece : pieces)
      if (IsSeen(*piece)) unseen.erase(Surroundings::PathInScreen(*piece->Placement()));
    return unseen.empty();
  };
  const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
  finger->PlaySong({});
  Until(allAreSeen, 20);
  finger->Forget();
  finger->PlaySong({.swipesWrong = true});
  Until(allAreSeen, 5);
  SongThatPlays()->SkipToEndOfSong();
  Until(allAreSeen, 5);
  for (const std::string& piece : unseen) ADD_FAILURE() << piece;
}

}  // namespace

}  // namespace lumaro
