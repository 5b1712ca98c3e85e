#include "game/ui/BindWidgets.h"

#include "game/ui/currency/CostElement.h"
#include "game/ui/toasts/ToasterManager.h"

namespace lumaro {

void BindSessionWidgets(DiContainer& session) {
  session.Bind<ToasterManager>();
}

}  // namespace lumaro
