/*
 * Runs the sender against a TLS collector on this machine and compares the lines that arrive with
 * the files left in the spool folder. A test changes `settings` first and then constructs the
 * sender, which keeps its own copy. Leaving a scope with a sender in it plays the end of a game,
 * and the next sender on the same folder plays the next start. The last two tests check the JSON
 * text alone.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "core/logging/LogRing.h"
#include "game/app/logging/LogstashFormatter.h"
#include "game/app/logging/LogstashSender.h"
#include "game/app/logging/testing/TlsCollector.h"

namespace lumaro {

namespace {

using Lines = std::vector<std::string>;

class LogstashSenderTest : public testing::Test {
 protected:
  LogstashSenderTest() {
    std::string pattern = testing::TempDir() + "collectorXXXXXX";
    // mkdtemp writes the final name over the six X, so it needs a string that can be changed.
    folder = mkdtemp(pattern.data());
    settings.TransactionDirectory = folder + "/spool";
    settings.Address.Host = "localhost";
    settings.InitialReconnectDelay = settings.MaximumReconnectDelay = TimeSpan::FromMilliseconds(20);
    settings.LogSendInterval = TimeSpan::FromMilliseconds(5);
    settings.LogSendWaitBeforeClosing = TimeSpan::FromMilliseconds(50);
  }
  // The sender and the collector are locals of the test body, so they are gone before their folder
  // is removed.
  ~LogstashSenderTest() override { std::filesystem::remove_all(folder); }

  void SendTo(const TlsCollector& collector) {
    settings.Address.Port = collector.Port();
    settings.Address.TrustedRoots = collector.RootsFile();
  }
  // Counts every entry, whatever its name. The iterator throws if the folder does not exist, so
  // call this only after a sender has been constructed.
  int FilesWaiting() const {
    return static_cast<int>(std::distance(
        std::filesystem::directory_iterator(settings.TransactionDirectory), std::filesystem::directory_iterator()));
  }
  bool AllIsDelivered() const {  // the file is deleted shortly after the line has arrived
    // Gives up after 6'000 pauses of 10 ms, about a minute.
    for (int i = 0; i < 6'000 && FilesWaiting() > 0; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return FilesWaiting() == 0;
  }

  std::string folder;
  LogstashSenderSettings settings;
};

}  // namespace

TEST_F(LogstashSenderTest, RecordsArriveInOrderAndLeaveNoFile) {
  TlsCollector collector(folder);
  SendTo(collector);
  LogstashSender sender(settings);
  sender.Send("first", LogFields{{"level", "Error"}, {"repetitions", 2}, {"id", nullptr}, {"sessionTicket", "abc"}});
  sender.Send("second", {});
  EXPECT_EQ(
      collector.WaitForLines(2),
      (Lines{R"({"@message":"first","@fields":{"level":"Error","repetitions":2,"id":null,"sessionTicket":"***"}})",
             R"({"@message":"second"})"}));
  EXPECT_TRUE(AllIsDelivered());
}

TEST_F(LogstashSenderTest, WhatFindsNoCollectorGoesOutAfterTheNextStart) {
  // The temporary collector ends with this statement, after its port has been read.
  int port = TlsCollector(folder).Port();  // no collector uses this port any more
  settings.Address.Port = port;
  // Without line ends, "one" and "two" take 18 bytes each. The 36 waiting bytes are not above 40,
  // so "three" is accepted; its 20 bytes make 56, and "dropped" is ignored.
  settings.MaxOfflineStorageBytes = 40;  // enough for two records; a third is still accepted
  {
    LogstashSender sender(settings);
    for (const char* message : {"one", "two", "three", "dropped"}) sender.Send(message, {});
  }
  EXPECT_EQ(FilesWaiting(), 3);
  // This name is not a number, so the next sender must not send the file as a record.
  std::ofstream(settings.TransactionDirectory + "/notes.txt") << "no record";

  TlsCollector collector(folder);
  SendTo(collector);
  LogstashSender sender(settings);
  EXPECT_EQ(
      collector.WaitForLines(3), (Lines{R"({"@message":"one"})", R"({"@message":"two"})", R"({"@message":"three"})"}));
}

TEST_F(LogstashSenderTest, NothingGoesOutBeforeThePlayerHasAgreed) {
  TlsCollector collector(folder);
  SendTo(collector);
  // The sender's copy of the settings points to the same flag, so a later change reaches the
  // running sender.
  const auto maySend = std::make_shared<std::atomic<bool>>(false);
  settings.MaySend = maySend;
  {
    // This sender ends with the statement, so the record can only survive as a file.
    LogstashSender(settings).Send("crash", {});
  }
  LogstashSender sender(settings);
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_EQ(FilesWaiting(), 1);
  *maySend = true;
  EXPECT_EQ(collector.WaitForLines(1), Lines{R"({"@message":"crash"})"});
}

TEST_F(LogstashSenderTest, ACollectorThatHangsUpGetsTheLineAgain) {
  // The first connection closes after 10 bytes, in the middle of the line. The collector discards
  // these bytes, so the line must come again from its beginning.
  TlsCollector collector(folder, 0, {.hangsUpAfter = 10});
  SendTo(collector);
  settings.LogSendInterval = TimeSpan::FromMilliseconds(200);
  LogstashSender sender(settings);
  std::string message(100'000, 'x');
  sender.Send(message, {});
  EXPECT_EQ(collector.WaitForLines(1), Lines{R"({"@message":")" + message + R"("})"});
}

TEST_F(LogstashSenderTest, ASlowCollectorHoldsNobodyUp) {
  TlsCollector collector(folder, 0, {.readsAtFirst = false});
  SendTo(collector);
  // The 12 records need about 12 MB. With the default of 4'194'304 bytes, the sixth would be
  // ignored if none had been delivered yet.
  settings.MaxOfflineStorageBytes = 20'000'000;
  LogstashSender sender(settings);
  std::string message(1'000'000, 'x');
  // If Send waited for the collector, this loop would never get to Read().
  for (int i = 0; i < 12; ++i) sender.Send(message, {});  // more bytes than a connection can buffer
  collector.Read();
  EXPECT_EQ(collector.WaitForLines(12).size(), 12u);
}

TEST_F(LogstashSenderTest, TheLastRecordWaitsUntilTheCollectorHasReadIt) {
  TlsCollector collector(folder, 0, {.readsAtFirst = false});
  SendTo(collector);
  LogstashSender sender(settings);
  sender.Send("last", {});
  // This is longer than the send interval and the wait before closing. Having written the line is
  // not enough to delete its file.
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_EQ(FilesWaiting(), 1);
  collector.Read();
  EXPECT_TRUE(AllIsDelivered());
}

// After a reset the sender cannot know whether the line was read, so it sends it again. The second
// connection is reset too, and still the file must go.
TEST_F(LogstashSenderTest, ACollectorThatResetsItsConnectionsGetsTheLastRecordTwice) {
  TlsCollector collector(folder, 0, {.resets = true});
  SendTo(collector);
  LogstashSender sender(settings);
  sender.Send("last", {});
  EXPECT_TRUE(AllIsDelivered());
  EXPECT_EQ(collector.WaitForLines(2).size(), 2u);
}

TEST_F(LogstashSenderTest, AFullDiskCostsNoRecord) {
  TlsCollector collector(folder);
  SendTo(collector);
  LogstashSender sender(settings);
  rlimit before{};
  getrlimit(RLIMIT_FSIZE, &before);
  // By default this signal ends the process. When it is ignored, the write just returns an error.
  auto handler = std::signal(SIGXFSZ, SIG_IGN);
  // Only the soft limit drops to 0. The hard limit stays, so the old value can be restored.
  rlimit full{0, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);  // from now on all file writes fail
  sender.Send("no room", {});
  setrlimit(RLIMIT_FSIZE, &before);
  // Comes after the limit is restored, because with the default handler a write at limit 0 would
  // end the process.
  std::signal(SIGXFSZ, handler);
  EXPECT_EQ(FilesWaiting(), 0) << "not even an empty file";
  EXPECT_EQ(collector.WaitForLines(1), Lines{R"({"@message":"no room"})"});
}

TEST_F(LogstashSenderTest, NothingIsSaidToAStranger) {
  TlsCollector collector(folder), stranger(folder);  // the file has the certificate of the second collector
  settings.Address.TrustedRoots = stranger.RootsFile();
  std::atomic<bool> giveUp = false;
  settings.Address.Port = collector.Port();
  EXPECT_THROW(CollectorConnection(settings.Address, giveUp), Error);
  settings.Address.Port = stranger.Port();
  // Shows that the trusted file itself works, so the refusal above is due to the other
  // certificate.
  EXPECT_NO_THROW(CollectorConnection(settings.Address, giveUp));
  settings.Address.Host = "127.0.0.1";
  EXPECT_THROW(CollectorConnection(settings.Address, giveUp), Error) << "the certificate is for another name";
  settings.Address.Host = "logs.example.com";
  settings.Address.IsSSL = false;
  EXPECT_THROW(CollectorConnection(settings.Address, giveUp), Error) << "never in the clear";
}

TEST_F(LogstashSenderTest, AfterARefusalItConnectsWhenItIsAsked) {
  TlsCollector collector(folder);
  SendTo(collector);
  // Both collectors write their certificate to the same path, so the first one is saved before the
  // second exists.
  const std::string known = folder + "/known.pem";
  std::filesystem::copy_file(collector.RootsFile(), known);
  const TlsCollector stranger(folder);  // replaces the trusted certificate
  // No pause of an hour ends during the test, so a new connection must come from a record or from
  // Service.
  settings.InitialReconnectDelay = settings.MaximumReconnectDelay = TimeSpan::FromHours(1);
  LogstashSender sender(settings);
  // Starts with an empty log ring, so that an earlier warning does not count, and calls
  // LogWarnings until the sender's new one appears.
  const auto isRefused = [&] {
    Logger::Init({});
    for (int i = 0; i < 6'000 && Logger::Ring()->GetLatestLines(1).empty(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      sender.LogWarnings();
    }
    return !Logger::Ring()->GetLatestLines(1).empty();
  };
  // The second round shows that a new record alone leads to another attempt.
  for (const char* message : {"one", "two"}) {
    sender.Send(message, {});
    ASSERT_TRUE(isRefused()) << message;
  }
  // Nothing is sent after this, so Service has to start the connection that delivers both records.
  std::filesystem::copy_file(known, collector.RootsFile(), std::filesystem::copy_options::overwrite_existing);
  sender.Service();
  EXPECT_EQ(collector.WaitForLines(2).size(), 2u);
}

TEST(LogstashFormatter, DoesNotNameTheUserOfTheMachine) {
  // Copied, because setenv may invalidate the pointer that getenv returned.
  const std::string before = std::getenv("HOME") ? std::getenv("HOME") : "";
  setenv("HOME", "/home/anna", /*replace=*/1);
  // The folder is replaced only where its name ends: "/home/annabel" merely begins with it and
  // stays.
  EXPECT_EQ(FormatToJson("Cannot write /home/anna/save: /home/annabel", {{{"at", "/home/anna/save"}}}, 100),
            R"({"@message":"Cannot write ~/save: /home/annabel","@fields":{"at":"~/save"}})");
  setenv("HOME", before.c_str(), /*replace=*/1);
}

TEST(LogstashFormatter, HidesSecretsAndCutsFieldsWithoutBreakingTheJson) {
  // With a limit of 10, "0123456789AB" loses two characters, while "bad token=" has exactly 10 and
  // stays whole. The message has 14 and is not cut.
  const LogFields fields{
      {"why", "bad token="}, {"ticket", "abc"}, {"inner", Nested({{"long", "0123456789AB"}, {"n", 3}})}};
  EXPECT_EQ(
      FormatToJson("Invalid token:", fields, 10),
      R"({"@message":"Invalid token:","@fields":{"why":"bad token=","ticket":"***","inner":{"long":"0123456789","n":3}}})");
}

}  // namespace lumaro
