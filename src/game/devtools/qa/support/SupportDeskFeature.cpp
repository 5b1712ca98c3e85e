#include "game/devtools/qa/support/SupportDeskFeature.h"

#include "engine/app/ScriptedServices.h"
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

namespace {

class SupportDeskEntries final : public MenuEntries {
  void OnInjected() override {
    auto* desk = dynamic_cast<ScriptedSupportSdk*>(PlatformServices::Current().supportSdk.get());
    if (!desk) return;
    desk->status = kSupportInitialised;
    desk->updates = {{"4711", /*newComments=*/1}};
    AddMenu("QA/Support/Close page", {this, [] { PlatformServices::Current().supportSdk->PressClose(); }});
  }
};

}  // namespace

void SupportDeskFeature::BindSession(DiContainer& session) { session.Bind<SupportDeskEntries>(); }

}  // namespace lumaro
