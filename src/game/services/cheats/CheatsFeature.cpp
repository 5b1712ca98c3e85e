#include "game/services/cheats/CheatsFeature.h"

#include "game/services/cheats/CheatUtilsEmpty.h"

namespace lumaro {

void CheatsFeature::BindSession(DiContainer& session) {
  if (!session.BindingExists<ICheatUtils>()) session.Bind<CheatUtilsEmpty>().And<ICheatUtils>();
}

}  // namespace lumaro
