#include "engine/assets/ObjectTemplate.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/robot/GameForTests.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/currency/TotalStarsElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/lists/SongCollectionGridElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/theme/Face.h"
#include "game/ui/toasts/ToasterManager.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

// Widgets that need the game's own services, put onto its home screen.
class WidgetsInGame : public GameTest {
 protected:
  static constexpr const char* kChips = R"({"use": "widgets/Line", "children": [{"use": "widgets/Chip"}]})";
  SceneObject* Add(std::string_view text) {
    std::vector<TemplateProblem> problems;
    SceneObject* original = ObjectTemplate::Read(text, "widget", problems);
    for (const TemplateProblem& problem : problems) ADD_FAILURE() << problem.message;
    return Ask<EngineFactory>().InstantiateFromPrefab(original, Ask<EngineFactory>().GetLayer(ScreenLayer::Top));
  }
};

TEST_F(WidgetsInGame, AToastIsReadAndHindersNobody) {
  SceneObject* toShop = Add(
      R"({"use": "widgets/PaperButton", "rect": {"anchorMin": [0.5, 1], "anchorMax": [0.5, 1], "anchoredPosition": [0, -250, 0]},
      "components": [{"type": "MainMenuNavButton", "fields": {"button": "@.", "location": "Shop"}}]})");
  Ask<ToasterManager>().AddToQueue("Friend added", "Mika");
  Wait(0.5f);
  Picture("toast");
  EXPECT_EQ(Read("Frame/Toast"), "Friend added | Mika");
  Tap(*toShop);
  EXPECT_EQ(Ask<MainMenuModel>().ActiveTab(), MainMenuModel::Tab::Shop) << "the button lies under the toast";
  Wait(2);
  EXPECT_TRUE(FindAll("Frame/Toast").empty());
}

TEST_F(WidgetsInGame, AllCountersOfStarsMoveTogetherUntilOneIsGivenItsOwnNumber) {
  SceneObject* total =
      Add(R"({"use": "widgets/StarChip", "components": [{"type": "CurrencyTotalizerElement", "fields": {"face": "@."}},
      {"type": "TotalStarsElement", "fields": {"currencyTotalizer": "@.", "autoRegisterWithCurrencyHud": true}}]})");
  config::CurrencyDefinition* stars = Ask<logic::UserCurrencies>().StarCurrencyDefinition();
  CurrencyHUD* bar = Shown<CurrencyHUD>();
  int landed = 0;
  auto give = [&](int amount, int before) {
    landed = 0;
    bar->UpdateCurrency(New<logic::CurrencyTransactionStep>(*stars, amount, before),
                        {.onSingleElementComplete = {bar, [&](int, float) { ++landed; }}});
    ASSERT_TRUE(Until([&] { return !bar->AnimatingCurrency(); }));
  };
  Wait(0.1f);
  give(80, 0);
  EXPECT_EQ(landed, 50) << "one for each star, up to fifty";
  EXPECT_EQ(Read(*total), "80");
  total->GetComponent<TotalStarsElement>()->Setup(7);
  give(3, 80);
  EXPECT_EQ(landed, 3);
  EXPECT_EQ(Read(*total), "7");
  EXPECT_EQ(bar->GetFirstTotalizerElement(stars)->Value(), 83);
}

TEST_F(WidgetsInGame, APoolHidesWhatIsLeftOverAndUsesItAgain) {
  SceneObject* line = Add(kChips);
  LocalPrefabPool<Face> pool(&Ask<EngineFactory>(), line->GetComponentInChildren<Face>());
  for (auto [word, shown] :
       {std::pair<std::string, std::string>("abc", "a | b | c"), {"d", "d"}, {"efgh", "e | f | g | h"}}) {
    pool.ResetIndex();
    for (char letter : word) pool.GetNext()->SetText(std::string(1, letter));
    pool.HideRemaining();
    EXPECT_EQ(Read(*line), shown);
  }
  EXPECT_EQ(line->Transform()->ChildCount(), 1 + 4);
}

TEST_F(WidgetsInGame, AGridThatIsSetUpAnewForgetsWhatWasStillToCome) {
  SceneObject* line = Add(kChips);
  const Ref<Face> chip = line->GetComponentInChildren<Face>();
  auto grid = Ask<EngineFactory>().Instantiate<SongCollectionGridElement<Face, std::string>>();
  const Callback<Face*, std::string> write([](Face* face, std::string text) { face->SetText(text); });
  grid->Setup({"a", "b", "c", "d"}, chip, write, /*staggerCreationOverFrames=*/true);
  FrameLoop::Tick(0.01f);
  EXPECT_EQ(Read(*line), "a | b");
  grid->Setup({"x", "y"}, chip, write, /*staggerCreationOverFrames=*/false);
  Wait(0.1f);
  EXPECT_EQ(Read(*line), "x | y");
}

}  // namespace lumaro
