#include "game/componentlibrary/menus/UIToggle.h"

#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "game/ui/motion/MotionFeature.h"

namespace lumaro {

TEST(UIToggle, TellsHowItWas) {
  MotionFeature::RegisterTypes();
  RegisterComponents<FlowToggle, UIToggle>();
  DiContainer context;
  context.Initialize();
  std::vector<TemplateProblem> problems;
  auto* toggle =
      Instantiate(
          *ObjectTemplate::Read(
              R"({"components": [{"type": "FlowToggle"}, {"type": "UIToggle", "fields": {"toggle": "@.", "disableInteractionWhenOn": true}}]})",
              "toggle", problems))
          ->GetComponent<UIToggle>();
  context.Inject(*toggle);
  std::string told;
  toggle->AddToggleChangedEvent(
      {toggle, [&told](UIToggle::ToggleChangedState state) { told += Concat(state.LastOn, state.NowOn, " "); }});
  toggle->OnTapped();
  EXPECT_FALSE(toggle->Interactable());
  toggle->SetIsOn(true);
  toggle->SetIsOn(false);
  toggle->OnTapped();
  EXPECT_EQ(told, "FalseTrue TrueFalse FalseTrue ");
}

}  // namespace lumaro
