#include "engine/stage/Stage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace engine {

// Shows the draft of a class that has no template yet.
class DraftedShop final : public Component {
 public:
  Ref<Label> title;
  std::vector<Ref<Image>> wares;
  Ref<Button> buyButton, closeButton;
  using Authored =
      Fields<Component, &DraftedShop::title, &DraftedShop::wares, &DraftedShop::buyButton, &DraftedShop::closeButton>;
};

static const AddStage draft("generated template", [](Stage& stage) {
  auto* shop = stage.Show<DraftedShop>({.counts = {{"wares", 5}}});
  auto bought = std::make_shared<bool>(false);
  shop->buyButton->OnClick.Add({shop, [bought] { *bought = true; }});
  stage.Tap(*shop->buyButton);
  stage.Expect("its buttons can be pressed", [=] { return *bought; });
});

}  // namespace engine
