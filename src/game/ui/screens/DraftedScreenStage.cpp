#include "engine/stage/Stage.h"
#include "game/text/SwayText.h"
#include "game/ui/Widgets.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/UIDialog.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/Cover.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/Switch.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

class Wardrobe final : public UIScreen {
  Ref<SwayText> title, owner;
  std::vector<Ref<Cover>> hats;
  Ref<ProgressBar> collected;
  Ref<Switch> wornInSongs;
  Ref<UIButton> tryOn, buy, close;

 public:
  using Authored = Fields<UIScreen, &Wardrobe::title, &Wardrobe::owner, &Wardrobe::hats, &Wardrobe::collected,
                          &Wardrobe::wornInSongs, &Wardrobe::tryOn, &Wardrobe::buy, &Wardrobe::close>;
};

class TryOn final : public UIDialog {
  Ref<SwayText> question;
  Ref<UIButton> wear, leave;

 public:
  using Authored = Fields<UIDialog, &TryOn::question, &TryOn::wear, &TryOn::leave>;
};

// Shows screens that have no template yet.
static const AddStage wardrobe("screen without a template", [](Stage& stage) {
  UseWidgets();
  RegisterComponents<Wardrobe, TryOn, FlowMotion>();
  SceneObject* shown = stage.ShowUnfinished(ComponentTypeOf<Wardrobe>(), {.counts = {{"hats", 3}}});
  stage.Step("a dialog", [&stage] { stage.ShowUnfinished(ComponentTypeOf<TryOn>()); });
  stage.Expect("its buttons are the game's", [=] { return shown->GetComponentsInChildren<UIButton>().size() == 3; });
});

}  // namespace lumaro
