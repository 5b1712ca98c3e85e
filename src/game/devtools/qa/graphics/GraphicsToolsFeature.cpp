/*
 * Binds GraphicsEntries in the app's container, not in a session's.
 */
#include "game/devtools/qa/graphics/GraphicsToolsFeature.h"

#include "game/devtools/qa/graphics/GraphicsEntries.h"

namespace lumaro {

void GraphicsToolsFeature::BindApp(DiContainer& app) { app.Bind<GraphicsEntries>(); }

}  // namespace lumaro
