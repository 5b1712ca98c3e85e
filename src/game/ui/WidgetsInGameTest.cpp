#include <set>

#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "game/componentlibrary/menus/FtueTaggableUiElement.h"
#include "game/componentlibrary/menus/PrototypeScreenSongInfoElement.h"
#include "game/componentlibrary/widgets/TutorialBlackoutBackground.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/robot/GameForTests.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/currency/TotalStarsElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/lists/SongCollectionGridElement.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/popups/ToasterManager.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/tutorials/FtueUiElements.h"
#include "game/ui/widgets/Face.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"
#include "model/config/requirements.h"

namespace lumaro {

// Tests widgets that need the game's own services. They are added to the home screen.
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

TEST_F(WidgetsInGame, ASocialButtonLeadsToItsPageOfTheFriendsTab) {
  Tap(*Add(R"({"use": "widgets/PaperButton", "rect": {"anchorMin": [0.5, 0.5], "anchorMax": [0.5, 0.5]},
      "components": [{"type": "MainMenuNavSocialButton", "fields": {"button": "@.", "socialTab": "News"}}]})"),
      2);
  EXPECT_EQ(FindAll("Page/News").size(), 1u);
}

TEST_F(WidgetsInGame, StarsFlyToTheTutorialsCounterUntilTheRequirementIsMet) {
  auto& gameConfig = Ask<config::GameConfig>();
  gameConfig.FtueConfig->showProfileElementRequirement_id = "tutorial_over";
  SceneObject* object = Add(R"({"use": "Managed/CurrencyHUDProfileElement",
      "set": {"CurrencyHUDProfileElement": {"ftueTotalizer": "@Early"}},
      "children": [{"name": "Early", "use": "widgets/StarCount",
        "components": [{"type": "CurrencyTotalizerElement", "fields": {"currency": "Stars", "face": "@Early"}}]}]})");
  object->SetActive(true);
  Wait(0.1f);
  auto counterThatStarsFlyTo = [&] {
    const config::CurrencyDefinition* stars = Ask<logic::UserCurrencies>().StarCurrencyDefinition();
    return Shown<CurrencyHUD>()->GetTotalizerIconTransform(stars)->GetComponentInParent<CurrencyTotalizerElement>();
  };
  EXPECT_EQ(counterThatStarsFlyTo()->Name(), "Early");

  gameConfig.GetSharedRequirementById("tutorial_over")->requirements.Clear();
  auto* element = object->GetComponent<CurrencyHUDProfileElement>();
  element->SetVisible(false, /*instant=*/true);
  element->SetVisible(true, /*instant=*/true);
  EXPECT_EQ(counterThatStarsFlyTo()->Name(), "Stars");
  EXPECT_EQ(counterThatStarsFlyTo()->GetComponentInParent<CurrencyHUDProfileElement>(), element);

  element->SetVisible(false, /*instant=*/true);
  element->MarkAsTransitionedIn();
  EXPECT_TRUE(element->IsVisible());
}

// The number is in the gate's own requirement, or in the requirement of the triggers that set its flag.
TEST_F(WidgetsInGame, AGateTellsTheMedalsThatOpenIt) {
  auto& content = Ask<config::GameConfig>();
  const auto requirementOf = [&](const Ptr<config::RequirementItem>& item) {
    auto requirement = New<config::RequirementTemplate>(content.Root());
    requirement->requirements.Add(item);
    return requirement;
  };
  const auto medals = [&](int count) {
    auto item = New<config::RequireTotalMedalScoreMilestone>(content.Root());
    item->orExactMedalCount = count;
    return requirementOf(item);
  };
  const auto addGate = [&](const char* tag, const Ptr<config::RequirementTemplate>& requirement) {
    auto gate = New<config::FtueUiElementTemplate>(content.Root());
    gate->id = 7100 + int(content.FtueUiElements.size());
    gate->uiElements = {tag};
    gate->showRequirement = requirement;
    content.FtueUiElements.Add(gate);
  };
  auto flag = New<config::RequireFtueFlag>(content.Root());
  flag->set_Flag(&content.FtueFlags[0]);
  flag->Value = true;
  addGate("by-medals", medals(12));
  addGate("by-flag", requirementOf(flag));
  for (const int count : {10, 20}) {
    auto set = New<config::SetFtueFlagAction>(content.Root());
    set->set_Flag(flag->Flag());
    auto trigger = New<config::FtueTriggerTemplate>(content.Root());
    trigger->id = 9000 + count;
    trigger->requirement = medals(count);
    trigger->actions.Add(set);
    content.FtueTriggers.Add(trigger);
  }
  Ask<FtueUiElements>().OnInjected();

  for (const auto& [tag, number] : {std::pair("by-medals", "12"), {"by-flag", "20"}}) {
    SceneObject* label =
        Add(Concat(R"({"use": "widgets/BodyText", "components": [
        {"type": "FtueMedalRequirementDisplayUi", "fields": {"ftueUiElement": "@Gate", "medalCountLbl": "@."}}],
        "children": [{"name": "Gate", "components": [{"type": "FtueUiElement", "fields": {"elementTag": ")",
                   tag, R"("}}]}]})"));
    Wait(0.1f);
    EXPECT_EQ(Read(*label), number);
  }
}

TEST_F(WidgetsInGame, ATutorialPointsAtThePartThatARowNames) {
  SceneObject* row = Add(R"({"use": "widgets/Line", "children": [{"name": "Heart", "use": "widgets/Chip"}],
      "components": [{"type": "FtueTaggableUiElement", "fields": {"tagElement": "@Heart"}}]})");
  Wait(0.1f);
  row->GetComponent<FtueTaggableUiElement>()->SetElementTag("third-row");
  const IFtueTaggableUi* found = Ask<FtueTaggedUis>().FindLastActiveElementById("third-row");
  ASSERT_TRUE(found);
  EXPECT_EQ(found->FtueTaggableGameObject()->Name(), "Heart");
}

TEST_F(WidgetsInGame, ASongsWidgetTellsItsKindOfChart) {
  SceneObject* widget = Add(R"({"use": "widgets/Line", "components": [
      {"type": "SongInfoElement", "fields": {"typeState": "@."}}, {"type": "SongTypeElementState", "fields": {"states": [
        {"name": "IsRegular", "activeWhileOn": ["@Usual"]}, {"name": "IsDeluxe", "activeWhileOn": ["@Deluxe"]}]}}],
      "children": [{"name": "Usual", "use": "widgets/BodyText", "set": {"SwayText": {"text": "Usual"}}},
        {"name": "Deluxe", "use": "widgets/BodyText", "set": {"SwayText": {"text": "Deluxe"}}}]})");
  for (const auto& [song, kind] : {std::pair("kites", "Usual"), {"kites_pro", "Deluxe"}}) {
    widget->GetComponent<SongInfoElement>()->Setup(*Beatmap(song));
    EXPECT_EQ(Read(*widget), kind);
  }
}

TEST_F(WidgetsInGame, ASongIsNamedBesideAPictureThatItsCallerHasLoaded) {
  SceneObject* widget = Add(R"({"use": "widgets/Line", "components": [{"type": "PrototypeScreenSongInfoElement",
      "fields": {"songTitleText": "@Title", "artistText": "@Artist", "songArt": "@Art"}}],
      "children": [{"name": "Art", "rect": {}, "components": [{"type": "Image"}]},
        {"name": "Title", "use": "widgets/BodyText"}, {"name": "Artist", "use": "widgets/BodyText"}]})");
  widget->GetComponent<PrototypeScreenSongInfoElement>()->Setup(
      *Beatmap("kites")->Song(), /*sprite=*/nullptr, /*playScrollingAnim=*/true);
  EXPECT_EQ(Read(*widget), "Kites over Velmora | Odd Harbour Six");
}

TEST_F(WidgetsInGame, ATipLabelDrawsATipEachTimeItAppears) {
  SceneObject* label =
      Add(R"({"use": "widgets/BodyText", "components": [{"type": "LoadingTips", "fields": {"LoadingTip": "@."}}]})");
  std::set<std::string> tips, shown;
  for (const auto& tip : Ask<config::GameConfig>().LoadingTips->TipsLoc()) tips.insert(Lang::Tran(tip));
  for (int appearance = 0; appearance < 200; ++appearance) {
    label->SetActive(false);
    label->SetActive(true);
    shown.insert(Read(*label));
  }
  EXPECT_EQ(shown, tips);
}

TEST_F(WidgetsInGame, ASongsStartFillsAndPlacesThePartsOfItsLoadingScreen) {
  ObjectTemplate::ProvideFile("tests/PlainLoadingScreen", "content/resources/Managed/SongLoadingScreen.json");
  ObjectTemplate::Provide("Managed/SongLoadingScreen", R"({"use": "tests/PlainLoadingScreen",
      "components": [{"type": "LoadingScreenSongComponent", "fields": {"songInfoElement": "@Coming"}},
        {"type": "LoadingScreenGamePositioningComponent", "fields": {"elementToPositionInCentralHUD": "@BelowNotch/Disc"}}],
      "children": [{"name": "BelowNotch", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0.9], "sizeDelta": [0, 0]},
          "children": [{"name": "Disc", "rect": {"sizeDelta": [10, 10]}}]},
        {"name": "Coming", "use": "widgets/BodyText",
         "components": [{"type": "SongInfoElement", "fields": {"SongName": "@Coming"}}]}]})");
  auto& controller = Ask<LoadingScreenController>();
  controller.RemoveAndDestroyLoadingScreen(LoadingScreenType::RhythmGame);
  const config::TopOfFunnelConfigTemplate& circle = *Ask<config::GameConfig>().TopOfFunnelConfig;
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return !FindAll("Coming").empty() && !Read("Coming").empty(); }));
  EXPECT_TRUE(Read(*controller.ActiveLoadingScreen()->Owner()).starts_with(Read("Coming") + " | ")) << "the title";

  const auto* disc = As<RectTransform>(FindAll("Disc").at(0)->Transform());
  ASSERT_TRUE(Until([disc] { return disc->Rect().height > 10; }));
  const Canvas& canvas = *CanvasOf(*disc)->RootCanvas();
  EXPECT_NEAR(disc->Rect().height * canvas.ScaleFactor(), Screen::Height() * circle.HUDCircleHeightToScreenHeight, 1);
  EXPECT_NEAR(canvas.PointerCamera()->WorldToScreenPoint(disc->Position()).y,
              Screen::Height() * circle.HUDCircleCenterYScreenHeightFraction, 1);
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
