#include "game/frontend/mainmenu/MainMenuFeature.h"
#include "game/frontend/navigation/MenuTabButton.h"
#include "game/text/SwayText.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

static const AddStage menuTabs("menu tab states", [](Stage& stage) {
  UseTexts({});
  MainMenuFeature::RegisterTypes();
  SceneObject& page = ShowWidgets(stage, R"({"use": "widgets/Tabs", "children": [
    {"name": "Locked", "use": "widgets/Tab", "set": {"Face": {"text": "Events", "sign": "Flag"}}, "components": [{"type": "MenuTabButton"}]},
    {"name": "Gift", "use": "widgets/Tab", "set": {"Face": {"text": "Shop", "sign": "Shop"}}, "components": [{"type": "MenuTabButton", "fields": {"states": "./States"}}],
      "children": [{"name": "States", "components": [{"type": "MenuTabButtonState"}]}]}]})");
  auto* locked = PartOf<MenuTabButton>(page, "Locked");
  auto* gift = PartOf<MenuTabButton>(page, "Gift");
  auto isIn = [](MenuTabButton* tab, Ink ink) {
    return tab->GetComponentInChildren<SwayText>()->Tint() == Theme::ColorOf(ink);
  };

  using State = MenuTabButtonState::State;
  auto isOn = [states = PartOf<MenuTabButtonState>(page, "States")](State state) {
    return states->GetStateActive(state);
  };

  stage.Step("one is locked, one has something to claim", [=] {
    locked->Setup({}, /*isOn=*/false, /*isLocked=*/true);
    gift->Setup({gift, [gift] { gift->SetOn(true); }});
    gift->SetClaimable(true);
    gift->EnableRooster(true, 2);
  });
  stage.Expect("each has its ink", [=] { return isIn(locked, Ink::Faint) && isIn(gift, Ink::Good); });
  stage.Expect("a template can show it", [=] { return isOn(State::Claimable) && !isOn(State::On); });
  stage.Tap(*gift);
  stage.Expect("where the player is, nothing calls", [=] {
    return gift->IsOn() && isIn(gift, Ink::Lamp) && isOn(State::On) && !isOn(State::Claimable);
  });
});

}  // namespace lumaro
