#include <gtest/gtest.h>

#include <thread>

#include "game/devtools/autorunner/remote/PacketStream.h"
#include "game/devtools/autorunner/remote/RemoteControlListener.h"
#include "game/devtools/autorunner/remote/RemoteControlPacket.h"
#include "game/devtools/autorunner/remote/UdpNetworkSearch.h"

namespace lumaro {

namespace {

std::string Hex(const Bytes& bytes) {
  std::string text;
  for (const std::uint8_t byte : bytes)
    text += Concat(text.empty() ? "" : " ", "0123456789ABCDEF"[byte / 16], "0123456789ABCDEF"[byte % 16]);
  return text;
}

// These tests send no multicast, because some test environments do not support it.
class NetworkSearch : public testing::Test {
 protected:
  void Make(bool answersOthers) {
    search = New<UdpNetworkSearch>(UdpNetworkSearch::Place{.group = "127.0.0.1", .port = 0}, answersOthers);
    search->SetListener({listener, [this](std::string address) { found += address + " "; }});
  }
  std::string WaitForFound(int count) {
    for (int i = 0; i < 6'000 && std::ranges::count(found, ' ') < count; ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      search->TellFound();
    }
    return found;
  }

  const Ref<Object> listener = New<UdpNetworkSearch>(UdpNetworkSearch::Place());  // only the target of the callback
  Ref<UdpNetworkSearch> search;
  std::string found;
};

constexpr const char* kDefaultSetup = "01 00 00 00 00 80 3F 00 00 00 00 00 00 00 00 00 00 00 00 01 00 00 00 00 00";

}  // namespace

TEST(RemoteControlPackets, HaveTheseBytesAndRefuseFewer) {
  using Type = RemoteControlCommandTypes;
  const std::pair<RemoteControlPacket, std::string> cases[] = {
      {{.CommandType = Type::Ping}, "00 00 00 00"},
      {{.CommandType = Type::StopAutoplay}, "02 00 00 00"},
      {{.CommandType = Type::Autoplay}, "01 00 00 00 00"},
      {{.CommandType = Type::Autoplay, .AutorunnerSetup = VantorAutoRunnerSetup()},
       Concat("01 00 00 00 ", kDefaultSetup)},
      {{.CommandType = static_cast<Type>(-2)}, "FE FF FF FF"},
      {{.CommandType = Type::RunScript}, "03 00 00 00 00 00 00 00"},
      {{.CommandType = Type::RunScript, .FeatureData = {7, 8}}, "03 00 00 00 02 00 00 00 07 08"}};
  for (const auto& [packet, hex] : cases) {
    const Bytes bytes = packet.Serialize();
    EXPECT_EQ(Hex(bytes), hex);
    const RemoteControlPacket read = RemoteControlPacket::Desserialize(bytes);
    EXPECT_EQ(read.AutorunnerSetup, packet.AutorunnerSetup);
    EXPECT_EQ(Hex(read.Serialize()), hex);
    for (std::size_t size = 0; size < bytes.size(); ++size)
      EXPECT_THROW(RemoteControlPacket::Desserialize(std::span(bytes).first(size)), Error) << hex << ", " << size;
  }
  const RemoteControlResponsePacket answer{
      .DeviceName = "Fön",
      .Clide = std::string(200, 'c'),
      .AutoPlaying = true,
      .TotalStars = -3,
      .AutoRunnerSetup = VantorAutoRunnerSetup{.ProfileName = "Ada", .SpeedMultiplier = 2.5f, .TargetTotalStars = 9}};
  const RemoteControlResponsePacket read = RemoteControlResponsePacket::Desserialize(answer.Serialize());
  EXPECT_EQ(read.DeviceName + read.Clide, answer.DeviceName + answer.Clide);
  EXPECT_EQ(read.TotalStars, -3);
  EXPECT_EQ(read.AutoRunnerSetup, answer.AutoRunnerSetup);
  const VantorAutoRunnerSetup ofNewerTool{
      .SpeedMultiplier = 0,
      .TargetType = static_cast<VantorAutoRunnerTargetType>(3),
      .EndDestination = static_cast<VantorAutoRunnerDestination>(-1)};
  EXPECT_EQ(
      RemoteControlPacket::Desserialize(RemoteControlPacket{Type::Autoplay, ofNewerTool}.Serialize()).AutorunnerSetup,
      ofNewerTool);
}

TEST(RemoteControlPackets, RefuseWhatWouldHarmTheGame) {
  const std::pair<Bytes, const char*> cases[] = {
      {{3, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0x7F}, "2 GB of data"},
      {{3, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF}, "data of a negative length"},
      {{1, 0, 0, 0, 1, 0, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 1}, "a name whose length has no end"}};
  for (const auto& [bytes, why] : cases) EXPECT_THROW(RemoteControlPacket::Desserialize(bytes), Error) << why;
  EXPECT_EQ(RemoteControlAddress::Read("").Host, "127.0.0.1");
  EXPECT_EQ(RemoteControlAddress::Read("0.0.0.0:1234").Port, 1234);
  for (const char* wrong : {"example.org:80", "127.0.0.1:x", "127.0.0.1:70000", ":80"})
    EXPECT_THROW(RemoteControlAddress::Read(wrong), Error) << wrong;
}

TEST_F(NetworkSearch, FindsWhoListensAndAnswersManySearchesOnce) {
  Make(/*answersOthers=*/true);
  search->Stop();
  search->Start();
  search->Start();
  search->Stop();
  ASSERT_TRUE(search->IsListening());
  for (const char* message : {"isanyonethere", "IsAnyoneThere ", "IsAnyoneThere", "IsAnyoneThere"})
    search->SendMessage(message);
  EXPECT_EQ(WaitForFound(1), "127.0.0.1 ");
  search->Stop();
  EXPECT_FALSE(search->IsListening());
}

TEST_F(NetworkSearch, AnswersOnlyForTheRemoteControl) {
  Make(/*answersOthers=*/false);
  search->Start();
  for (const char* message : {"IsAnyoneThere", "ImHere"}) search->SendMessage(message);
  WaitForFound(1);
  search->SendMessage("ImHere");  // an own answer would have arrived before this one
  EXPECT_EQ(WaitForFound(2), "127.0.0.1 127.0.0.1 ");
}

}  // namespace lumaro
