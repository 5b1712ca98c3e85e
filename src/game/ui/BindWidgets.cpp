#include "game/ui/BindWidgets.h"

#include "game/app/VantorPooling.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/toasts/ToasterManager.h"

namespace lumaro {

void BindSessionWidgets(DiContainer& session) {
  session.Bind<ToasterManager>();
  session.Bind<VantorPooling>();
  session.Bind<FlyingCurrencies>();
}

}  // namespace lumaro
