#include "game/devtools/autorunner/RemoteControl.h"

#include "engine/app/SystemInfo.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "game/devtools/autorunner/VantorAutoRunner.h"
#include "game/devtools/autorunner/remote/RemoteControlPacket.h"
#include "logic/platform/VexorPlayerData.h"

namespace lumaro {

static constexpr const char* kRemoteChannel = "RemoteControl";

void RemoteControl::OnInjected() {
  if (!*Address) return;
  const RemoteControlAddress& address = **Address;
  try {
    listener = std::make_unique<RemoteControlListener>(address);
  } catch (const Error& error) {
    constexpr int RemoteControlListenerFailedToListen = 2901;
    Logger::ErrorCh(
        kRemoteChannel, RemoteControlListenerFailedToListen, "The remote control cannot listen at", error.what());
    return;
  }
  networkSearch = New<UdpNetworkSearch>(UdpNetworkSearch::Place{.localAddress = address.Host}, /*answersOthers=*/true);
  networkSearch->Start();
  updater->AddUpdatable(this);
}

void RemoteControl::Update() {
  listener->Answer([this](const Bytes& packet) { return Answer(packet); });
}

std::optional<Bytes> RemoteControl::Answer(const Bytes& packet) {
  try {
    const RemoteControlPacket command = RemoteControlPacket::Desserialize(packet);
    switch (command.CommandType) {
      case RemoteControlCommandTypes::Ping: break;
      case RemoteControlCommandTypes::Autoplay:
        autoRunner->Setup(command.AutorunnerSetup.value_or(VantorAutoRunnerSetup()));
        autoRunner->Start();
        break;
      case RemoteControlCommandTypes::StopAutoplay: autoRunner->Stop(); break;
      case RemoteControlCommandTypes::RunScript: Logger::WarnCh(kRemoteChannel, "Scripts are not run"); break;
    }
  } catch (const Error& error) {
    Logger::WarnCh(kRemoteChannel, "A packet is refused:", error.what());
    return {};
  }
  RemoteControlResponsePacket answer{
      .DeviceName = SystemInfo::DeviceName(),
      .AutoPlaying = autoRunner->Running(),
      .TotalStars = VantorAutoRunner::TotalStars(),
      .AutoRunnerSetup = autoRunner->GetSetup()};
  if (SessionContext::Exists())
    answer.Clide = SessionContext::CurrentContainer()->Resolve<logic::VexorPlayerData>()->Clide();
  return answer.Serialize();
}

}  // namespace lumaro
