#include "game/devtools/autorunner/remote/RemoteControlPacket.h"

#include "game/devtools/autorunner/remote/PacketStream.h"

namespace lumaro {

void VantorAutoRunnerSetup::Serialize(const std::optional<VantorAutoRunnerSetup>& setup, PacketWriter& writer) {
  writer.Write(setup.has_value());
  if (!setup) return;
  writer.Write(setup->CreateNewProfile);
  writer.Write(std::string_view(setup->ProfileName));
  writer.Write(setup->SpeedMultiplier);
  writer.Write(setup->TargetType);
  writer.Write(setup->TargetTotalStars);
  writer.Write(setup->SpecificChestId);
  writer.Write(setup->AutomaticallyOpenChests);
  writer.Write(setup->SkipRhythmGameplay);
  writer.Write(setup->EndDestination);
}

std::optional<VantorAutoRunnerSetup> VantorAutoRunnerSetup::Deserialize(PacketReader& reader) {
  if (!reader.ReadBool()) return {};
  VantorAutoRunnerSetup setup;
  setup.CreateNewProfile = reader.ReadBool();
  setup.ProfileName = reader.ReadText();
  setup.SpeedMultiplier = reader.ReadFloat();
  setup.TargetType = static_cast<VantorAutoRunnerTargetType>(reader.ReadInt());
  setup.TargetTotalStars = reader.ReadInt();
  setup.SpecificChestId = reader.ReadUint();
  setup.AutomaticallyOpenChests = reader.ReadBool();
  setup.SkipRhythmGameplay = reader.ReadBool();
  setup.EndDestination = static_cast<VantorAutoRunnerDestination>(reader.ReadInt());
  return setup;
}

Bytes RemoteControlPacket::Serialize() const {
  PacketWriter writer;
  writer.Write(CommandType);
  if (CommandType == RemoteControlCommandTypes::Autoplay) VantorAutoRunnerSetup::Serialize(AutorunnerSetup, writer);
  if (CommandType == RemoteControlCommandTypes::RunScript) writer.Write(FeatureData);
  return writer.Take();
}

RemoteControlPacket RemoteControlPacket::Desserialize(std::span<const std::uint8_t> data) {
  PacketReader reader(data);
  RemoteControlPacket packet{static_cast<RemoteControlCommandTypes>(reader.ReadInt())};
  if (packet.CommandType == RemoteControlCommandTypes::Autoplay)
    packet.AutorunnerSetup = VantorAutoRunnerSetup::Deserialize(reader);
  if (packet.CommandType == RemoteControlCommandTypes::RunScript) packet.FeatureData = reader.ReadBytes();
  return packet;
}

Bytes RemoteControlResponsePacket::Serialize() const {
  PacketWriter writer;
  writer.Write(std::string_view(DeviceName));
  writer.Write(std::string_view(Clide));
  writer.Write(AutoPlaying);
  writer.Write(TotalStars);
  VantorAutoRunnerSetup::Serialize(AutoRunnerSetup, writer);
  return writer.Take();
}

RemoteControlResponsePacket RemoteControlResponsePacket::Desserialize(std::span<const std::uint8_t> data) {
  PacketReader reader(data);
  RemoteControlResponsePacket packet;
  packet.DeviceName = reader.ReadText();
  packet.Clide = reader.ReadText();
  packet.AutoPlaying = reader.ReadBool();
  packet.TotalStars = reader.ReadInt();
  packet.AutoRunnerSetup = VantorAutoRunnerSetup::Deserialize(reader);
  return packet;
}

}  // namespace lumaro
