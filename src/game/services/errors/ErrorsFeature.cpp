#include "game/services/errors/ErrorsFeature.h"

#include "game/services/errors/AppCrashDetection.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/services/errors/VantorAppCrashDetection.h"

namespace lumaro {

void ErrorsFeature::BindApp(DiContainer& app) {
  app.Bind<ErrorHandling>();
  app.Bind<AppCrashDetection>();
  app.Bind<VantorAppCrashDetection>();
}

}  // namespace lumaro
