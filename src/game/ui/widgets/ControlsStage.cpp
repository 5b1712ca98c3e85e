#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/widgets/LockedElement.h"
#include "game/componentlibrary/widgets/MultiToggleGroup.h"
#include "game/ui/UiFeature.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/testing/NewDatabase.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/BasicHoldButton.h"
#include "game/ui/widgets/OverlayWidget.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static const AddStage controls("small controls", [](Stage& stage) {
  static Static<DrovikRoot> root;
  static Static<std::string> told;
  told->clear();
  UiFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  auto game = NewDatabase<config::GameConfig>(*root);
  auto why = New<config::PopupText>(*root);
  why->id = 7;
  game->PopupText.Add(why);
  stage.Services().Bind<config::GameConfig>().FromInstance(game);
  stage.Services().Bind<EventBus>();
  SceneObject& page = ShowWidgets(stage, R"(
      {"name": "Genres", "use": "widgets/Line", "components": [{"type": "MultiToggleGroup", "fields": {"maxActive": 2}}], "children": [
        {"name": "Pop", "use": "widgets/FilterChip", "set": {"Face": {"text": "Pop"}}}, {"name": "Rock", "use": "widgets/FilterChip", "set": {"Face": {"text": "Rock"}}},
        {"name": "Folk", "use": "widgets/FilterChip", "set": {"Face": {"text": "Folk"}}}]},
      {"name": "Hold", "use": "widgets/PaperButton", "set": {"Face": {"text": "Tap or hold"}}, "components": [{"type": "BasicHoldButton"}]},
      {"name": "Locked", "use": "widgets/QuietButton", "set": {"Face": {"text": "Events", "sign": "Lock"}},
       "components": [{"type": "LockedElement", "fields": {"button": "@Locked", "popuptextId": 7}}]},
      {"name": "Room", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"preferredHeight": 200}}], "children": [
        {"name": "Bin", "use": "widgets/Medal", "rect": {"anchoredPosition": [250, 0, 0]}, "set": {"Face": {"sign": "Close"}}},
        {"name": "Floating", "rect": {"sizeDelta": [132, 132], "anchoredPosition": [-250, 0, 0]}, "components": [{"type": "Surface", "fields": {"kind": "Raised"}},
          {"type": "OverlayWidget", "fields": {"closeAreaRect": "@Room/Bin"}}]}]})");
  auto* genres = PartOf<MultiToggleGroup>(page, "Genres");
  auto *pop = PartOf<Toggle>(page, "Pop"), *rock = PartOf<Toggle>(page, "Rock"), *folk = PartOf<Toggle>(page, "Folk");
  for (Toggle* genre : {pop, rock, folk}) genres->AddToggle(genre);
  auto* hold = PartOf<BasicHoldButton>(page, "Hold");
  hold->ButtonPress.Add([] { *told += "press "; });
  hold->ButtonHold.Add([] { *told += "hold "; });
  stage.Services().Resolve<EventBus>()->AddListener<ShowPopupEvent>([](const ShowPopupEvent&) { *told += "why "; });
  auto* floating = PartOf<OverlayWidget>(page, "Floating");
  floating->SetCloseCallback([] { *told += "closed"; });
  auto isTold = [](const char* what) { return [what] { return std::exchange(*told, {}) == what; }; };

  stage.Wait(0.1f);
  for (Toggle* genre : {pop, rock, folk}) stage.Tap(*genre);
  stage.Expect("two genres, and no third", [=] { return genres->GetNumActiveToggles() == 2 && !folk->IsOn(); });
  for (Toggle* genre : {pop, folk}) stage.Tap(*genre);
  stage.Expect("one less makes room", [=] { return folk->IsOn() && !pop->Interactable(); });
  stage.Tap(*hold);
  stage.Drag(hold->Owner(), {}, /*seconds=*/1.2f);
  stage.Wait(0.1f);
  stage.Expect("a tap presses, holding repeats", isTold("press hold hold "));
  stage.Tap(FindInChildren(page, "Locked"));
  stage.Expect("a lock tells why", isTold("why "));
  stage.Wait(0.1f);
  stage.Step("the floating button lies near the bin", [=] {
    As<RectTransform>(floating->Placement())->SetAnchoredPosition({60, 0});
  });
  stage.Drag(floating->Owner(), {60, 0}, /*seconds=*/0.6f);
  stage.Wait(0.1f);
  stage.Expect("dropped there it closes", isTold("closed"));
});

}  // namespace lumaro
