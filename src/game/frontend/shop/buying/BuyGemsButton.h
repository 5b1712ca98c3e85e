#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

class BuyingHelper;

// Makes a UIButton offer gems when tapped, if gems are for sale.
class BuyGemsButton final : public Component {
 public:
  void OnInjected() override;
  using Authored = Fields<Component>;

 private:
  Inject<BuyingHelper> buyingHelper;
  Inject<ICoroutineRunner> coroutineRunner;
};

}  // namespace lumaro
