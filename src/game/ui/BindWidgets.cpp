#include "game/ui/BindWidgets.h"

#include "game/assets/templates/VantorPooling.h"
#include "game/config/values/GradingClientSystem.h"
#include "game/ui/controls/PhysicalDragThreshold.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/toasts/ToasterManager.h"

namespace lumaro {

void BindSessionWidgets(DiContainer& session) {
  session.Bind<GradingClientSystem>();
  session.Bind<PhysicalDragThreshold>();
  session.Bind<ToasterManager>();
  session.Bind<VantorPooling>();
  session.Bind<FlyingCurrencies>();
}

}  // namespace lumaro
