#pragma once
#include <filesystem>

#include "core/storage/Files.h"
#include "data/ProtoInput.h"
#include "logic/rules/StubExternalLogicInstaller.h"
#include "logic/rules/VexorGameSetup.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

// The real rules with the content that ships with the game, or with another folder beside the test's program. ./test
// builds the content for tests that include this.
class ShippedGame final : public VexorGameSetup {
 public:
  explicit ShippedGame(Ref<IClock> clock, const char* content = "content") : VexorGameSetup({}, clock) {
    root.LazyLoadCallback = [this, content](const TypeInfo& type) {
      const auto folder = std::filesystem::canonical("/proc/self/exe").parent_path() / content / "resources";
      FromBytes(ReadFile(folder / Concat(type.ShortName(), ".bytes")).value(), type, root);
    };
  }

  Ptr<StartSessionRequest> NewSession() {
    auto request = New<commands::StartVexorSessionRequest>(root);
    request->clide = "mia";
    request->session = New<model::PlayerSessionTO>(root);
    return request;
  }

  DrovikRoot root;
  Ref<StubExternalLogicInstaller> external = New<StubExternalLogicInstaller>("dev");
};

}  // namespace lumaro::logic
