#include "game/services/payments/session/AttributionProvider.h"

#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "game/config/AppConfig.h"
#include "model/attribution.model.h"

namespace lumaro {

using attribution::model::AttributionTO;

AttributionProvider::AttributionProvider(std::string appsFlyerId) : attribution(New<AttributionTO>()) {
  const std::string bundleId = AppConfig::APP_BUNDLE_ID();
  attribution->appsflyerId = std::move(appsFlyerId);
  attribution->bundleIdentifier = bundleId.empty() ? Application::Identifier() : bundleId;
  attribution->osVersion = SystemInfo::OperatingSystem();
}

Task<Ptr<AttributionTO>> AttributionProvider::GetAttributionAsync() { co_return attribution; }

}  // namespace lumaro
