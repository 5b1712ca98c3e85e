#include "game/app/device/AudioInfoDataProvider.h"

#include <gtest/gtest.h>

#include "engine/app/ScriptedServices.h"

namespace lumaro {

TEST(AudioInfoDataProvider, TheRulesLearnWhatThePlayerHearsWith) {
  DiContainer services;
  services.Bind<AudioInfoDataProvider>();
  services.Bind<logic::MetaAudioInfoDataProvider>();
  services.Bind<AudioInfoForRules>();
  services.Initialize();
  auto& device = static_cast<ScriptedAudioOutput&>(*PlatformServices::Current().audioOutput);
  const struct {
    std::optional<AudioOutput::Info> outputs;
    const char* known;
  } cases[] = {
      {AudioOutput::Info{{2, 3}, {"Speaker", "Cable"}, 0.5f}, "Wired  0.5"},
      {AudioOutput::Info{{2, 8, 8}, {"Speaker", "Buds", "Car"}, 1}, "Bluetooth Buds 1"},
      {AudioOutput::Info{{2, 8}, {"Speaker"}, 1}, "Bluetooth  1"},
      {std::nullopt, "Unknown  1"}};
  auto& provider = *services.Resolve<AudioInfoDataProvider>();
  const logic::AudioInfo& known = services.Resolve<logic::MetaAudioInfoDataProvider>()->CurrentData();
  for (auto& c : cases) {
    device.info = c.outputs;
    provider.Refresh();
    EXPECT_EQ(Concat(EnumName(known.AudioOutput), " ", known.BluetoothOutputName, " ", known.Volume), c.known);
  }
  provider.Debug_PretendBluetoothOutput();
  EXPECT_TRUE(known.IsBluetooth());
  provider.Debug_PretendWiredOutput();
  EXPECT_FALSE(known.IsBluetooth());
  provider.Debug_PretendUnknownOutput();
  provider.Debug_PretendBluetoothOutput();
  provider.Refresh();
  EXPECT_FALSE(known.IsBluetooth()) << "the device has the last word";
}

}  // namespace lumaro
