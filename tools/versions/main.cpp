// Random players whose phone has other rules than their server. tools/play-versions builds this program from both
// versions, and connects the two by pipes:
//   versions server REQUESTS ANSWERS
//   versions phone REQUESTS ANSWERS FIRST_SEED LAST_SEED CONTENT...
// Each player begins on a server of the phone's version. Then comes the other server, and the contents in this order,
// as authors publish them.
#include <fstream>
#include <iostream>

#include "core/text/ParseNumber.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/platform/shadow/DrovikObjectDiffer.h"
#include "logic/testing/NearServer.h"
#include "logic/testing/PassTime.h"
#include "logic/testing/RandomPlayer.h"
#include "logic/testing/ShippedGame.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro::logic {

namespace {

// Travels as one byte with its position, from Player as 0 to Refusal as 8, so both builds need the
// same order. The last two are replies, the others requests.
enum class Kind : char { Player, Content, Session, Audit, Rpc, Profile, Copy, Answer, Refusal };

struct Message {
  Kind kind{};
  Bytes bytes;
};

// Writes the kind in one byte, the size in four bytes in the machine's own order, then the bytes:
// a message with 3 bytes takes 8. The flush matters, because the sender then waits for a reply,
// and both sides would wait forever if the message stayed in the buffer.
void Send(std::ostream& pipe, Kind kind, const Bytes& bytes = {}) {
  const auto size = std::uint32_t(bytes.size());
  pipe.put(char(kind)).write(reinterpret_cast<const char*>(&size), sizeof size);
  pipe.write(reinterpret_cast<const char*>(bytes.data()), size).flush();
}

// Returns false at the end of the pipe.
bool Receive(std::istream& pipe, Message& message) {
  char kind = 0;
  std::uint32_t size = 0;
  if (!pipe.get(kind) || !pipe.read(reinterpret_cast<char*>(&size), sizeof size)) return false;
  message = {Kind(kind), Bytes(size)};
  // A message cut off in the middle counts as the end too. An empty one succeeds, since reading 0
  // bytes leaves the stream good.
  return !!pipe.read(reinterpret_cast<char*>(message.bytes.data()), size);
}

Bytes ToMessage(std::string_view text) { return {text.begin(), text.end()}; }
std::string ToText(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }

// The contents that one side has loaded.
class Contents {
 public:
  explicit Contents(Ref<FixedClock> clock) : clock(clock) {}
  Ref<ShippedGame> Find(const std::string& folder) {
    // Loads a folder at its first use and returns the same game afterwards, also to later seeds.
    // The name passed on is the map's own key, which stays in place while the entry exists.
    const auto [place, isNew] = games.try_emplace(folder);
    if (isNew) place->second = New<ShippedGame>(clock, place->first.c_str());
    return place->second;
  }

 private:
  Ref<FixedClock> clock;
  std::map<std::string, Ref<ShippedGame>> games;
};

// ---- The server

class Server {
 public:
  // Gives exactly one reply to each request, which Ask relies on, and ends when the phone closes
  // its pipe.
  void Serve(std::istream& requests, std::ostream& answers) {
    *VexorEnvironment::isServer = true;
    for (Message request; Receive(requests, request);) {
      try {
        const Bytes answer = Answer(request);
        // A command can fail without throwing. Its result then becomes a refusal here, in place of
        // the answer.
        if (server && !server->last.IsSuccessful()) throw Error(server->last.Result.ErrorMessage);
        Send(answers, Kind::Answer, answer);
      } catch (const std::exception& error) {
        // The loop goes on after a refusal, so the phone can begin its next player on the same
        // server process.
        Send(answers, Kind::Refusal, ToMessage(error.what()));
      }
      FreeReleased();
    }
  }

 private:
  // Needs a server, whose root the object is read into. So Content has to come before all other
  // requests but Player.
  template <class T> Ptr<T> Read(const Bytes& bytes) { return FromBytes<T>(bytes, server->game->root); }

  Bytes Answer(const Message& request) {
    Bytes answer;
    switch (request.kind) {
      case Kind::Player:
        // The profile stays in bytes until Content brings a root to read it into. Dropping the
        // server also keeps the previous player's profile and last result away from this one.
        server = nullptr;
        newPlayer = request.bytes;
        break;
      case Kind::Content: {
        // Taken before the server is replaced: the first content starts from the new player's
        // profile, and each later one from the profile that the previous content left.
        const Bytes profile = server ? ToBytes(*server->profile) : newPlayer;
        server = New<NearServer<ShippedGame>>(contents.Find(ToText(request.bytes)));
        server->game->root.GetDb<config::GameConfig>()->Config->headerValidationsEnabled = true;
        server->profile = Read<MyProfileTO>(profile);
        break;
      }
      case Kind::Session: {
        const auto session = Read<StartSessionRequest>(request.bytes);
        // The server runs each command at the time the phone gave it, so the two clocks agree
        // however long the pipe takes.
        clock->SetNow(session->timestamp());
        // The callback writes to a local variable, so it has to run before this method returns.
        server->ExecuteStartSessionCommand(
            session, {server, [&answer](const Ptr<DrovikItem>& profile) { answer = ToBytes(*profile); }});
        break;
      }
      case Kind::Audit: {
        const auto message = Read<IVexorServerHook::ExecuteVexorAuditReq>(request.bytes);
        clock->SetNow(message->audit->timestamp());
        server->ExecuteAuditCommand(message);
        break;
      }
      case Kind::Rpc: {
        const auto message = Read<IVexorServerHook::ExecuteVexorRpcReq>(request.bytes);
        clock->SetNow(message->request->timestamp());
        server->ExecuteRpcCommand(
            message, {server, [&answer](const Ptr<IVexorServerHook::ExecuteVexorRpcResp>& result) {
                        answer = ToBytes(*result);
                      }});
        break;
      }
      case Kind::Profile: answer = ToBytes(*server->profile); break;
      // Reads and writes the phone's profile with the server's types, so that Compare can set it
      // against the answer to Profile.
      case Kind::Copy: answer = ToBytes(*Read<MyProfileTO>(request.bytes)); break;
      case Kind::Answer:
      case Kind::Refusal: break;
    }
    return answer;
  }

  // Declared before the contents, which take it when they are constructed.
  Ref<FixedClock> clock = New<FixedClock>(DateTime());
  Contents contents{clock};
  Ref<NearServer<ShippedGame>> server;
  Bytes newPlayer;  // the profile
};

// ---- The phone

struct Refusal final : Error {
  using Error::Error;
};

// Stands in for the server in the phone's client: it sends each command through the pipe and waits
// for the reply, so callbacks run before the call returns.
class FarServer final : public Object, public IVexorServerHook {
 public:
  FarServer(std::ostream& requests, std::istream& answers) : requests(requests), answers(answers) {}

  // A refusal ends one player, since Live catches it. The end of the server is a plain Error,
  // which passes Live and ends the program.
  Bytes Ask(Kind kind, const Bytes& bytes = {}) {
    Send(requests, kind, bytes);
    Message answer;
    if (!Receive(answers, answer)) throw Error("The server has ended");
    if (answer.kind == Kind::Refusal) throw Refusal(ToText(answer.bytes));
    return answer.bytes;
  }

  void OnLocalExecutionFailure(const VexorResult&) override {}
  void ExecuteStartSessionCommand(Ptr<StartSessionRequest> request, Callback<Ptr<DrovikItem>> onProfile) override {
    onProfile(FromBytes<MyProfileTO>(Ask(Kind::Session, ToBytes(*request)), request->Root()));
  }
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> message) override {
    Ask(Kind::Audit, ToBytes(*message));
    // Reached only if Ask did not throw, so a refused command is not counted and the name of the
    // last accepted one stays.
    ++commands;
    last = message->audit->Type().ShortName();
  }
  // Compares only the fields that both versions have: those of a profile that both have read and written.
  void Compare(const DrovikItem& profile) {
    // The phone's profile goes through the server's types and back, while the server's comes
    // straight from there. Both are then read with the phone's types.
    const auto mine = FromBytes<MyProfileTO>(Ask(Kind::Copy, ToBytes(profile)), profile.Root());
    const auto theirs = FromBytes<MyProfileTO>(Ask(Kind::Profile), profile.Root());
    const DrovikObjectDiffer differ{.CustomFailureFormat = "<<{0}>>"};
    // Throwing stops at the first difference and lets Live report it like a refused command.
    differ.TestBinaries(*mine, *theirs, nullptr, nullptr, [this](const std::string& here, const std::string& there) {
      throw Refusal(Concat(last, ": the phone has ", here, " and the server has ", there));
    });
  }
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq> message, Callback<Ptr<ExecuteVexorRpcResp>> onResult) override {
    onResult(FromBytes<ExecuteVexorRpcResp>(Ask(Kind::Rpc, ToBytes(*message)), message->Root()));
    ++commands;
    last = message->request->Type().ShortName();
  }

  int commands = 0;  // that the server has accepted
  std::string last;  // the latest one

 private:
  std::ostream& requests;
  std::istream& answers;
};

class Phone {
 public:
  Phone(std::ostream& requests, std::istream& answers) : farServer(New<FarServer>(requests, answers)) {}

  // Returns false if the server has refused a command.
  bool Live(unsigned seed, const std::vector<std::string>& folders) {
    random.seed(seed);
    // Starts up to 4,999,999 seconds, about 58 days, after a fixed time. In milliseconds that no
    // longer fits 32 bits, hence the cast before the multiplication.
    clock->SetNow(DateTime::FromUnixMilliseconds(1'798'000'000'000 + std::int64_t(random() % 5'000'000) * 1'000));
    // The count runs on across seeds, so the report prints the difference.
    const int before = farServer->commands;
    int week = 0;
    try {
      // The first content is played twice: here against a server in this process, then as the
      // first one of the loop below.
      farServer->Ask(Kind::Player, BeginWithNearServer(folders[0]));
      for (const std::string& folder : folders) {
        // Has to precede the session, because the server reads the session's request into the root
        // of this content.
        farServer->Ask(Kind::Content, ToMessage(folder));
        StartSession(contents.Find(folder), farServer);
        Play(/*steps=*/150);
        ++week;
      }
      std::cout << "seed " << seed << ": clean, " << farServer->commands - before << " commands" << std::endl;
      return true;
    } catch (const Refusal& refusal) {
      std::cout << "seed " << seed << ": refused " << refusal.what() << " (after " << farServer->commands - before
                << " commands, with content " << week << ")" << std::endl;
      return false;
    }
  }

 private:
  // Returns the player's profile.
  Bytes BeginWithNearServer(const std::string& folder) {
    // The near server gets its own copy of the game, so it shares no root with the client, just as
    // the far one does not.
    const auto nearServer = New<NearServer<ShippedGame>>(contentsOfNearServer.Find(folder));
    StartSession(contents.Find(folder), nearServer);
    if (random() % 2) {
      *VexorEnvironment::isDebug = true;
      // Half of the players get this head start, with 0 to 2 songs left and 10 to 39 stars. Debug
      // mode is on for this call alone.
      WinNearlyEverything(*client, /*songsLeft=*/random() % 3, /*stars=*/10 + int(random() % 30));
      *VexorEnvironment::isDebug = false;
    }
    Play(/*steps=*/100);
    return ToBytes(*nearServer->profile);
  }

  void Play(int steps) {
    for (int step = 0; step < steps; ++step) {
      PassTime(*client, *clock, random);
      // On average 150 steps have two or three such restarts. This comes before the player's move,
      // because it replaces both client and player.
      if (random() % 60 == 0) StartSession(game, server);
      if (random() % 20 == 0) client->Request(player->NextRequest());
      else client->Execute(player->Next());
      // Optional, as it costs two more round trips in each step. The near server is left out,
      // since Compare asks the far one.
      if (server == farServer && std::getenv("BYTES")) farServer->Compare(client->Context().BaseProfileTO());
      FreeReleased();
    }
  }

  void StartSession(Ref<ShippedGame> wantedGame, Ref<IVexorServerHook> wantedServer) {
    game = wantedGame;
    server = wantedServer;
    // Keeps the new session from starting at the very time of the last step.
    clock->Add(TimeSpan::FromMilliseconds(1'000));
    client = New<VexorLegacyClient>(
        VexorClientSettings{
            .GameSetup = game,
            .Root = &game->root,
            .Mode = StorageMode::Server,
            .ExternalDiBindingsRegistra = game->external},
        MyProfileTO::info, server);
    client->StartSession(game->NewSession());
    // Made anew with each client, so the player does not act on the one just replaced.
    player.emplace(*client, random);
  }

  // Shared by all choices of a player, so one more or one fewer draw changes everything after it
  // for that seed.
  std::mt19937 random;
  Ref<FixedClock> clock = New<FixedClock>(DateTime());
  Contents contents{clock}, contentsOfNearServer{clock};
  Ref<FarServer> farServer;
  // Of the running session
  Ref<ShippedGame> game;
  Ref<IVexorServerHook> server;
  Ref<VexorLegacyClient> client;
  std::optional<RandomPlayer> player;
};

}  // namespace

}  // namespace lumaro::logic

int main(int count, char** words) {
  using namespace lumaro;
  const std::vector<std::string> arguments(words + 1, words + count);
  if (arguments.size() == 3 && arguments[0] == "server") {
    // Opening a named pipe waits for its other end. Both sides therefore open the requests first
    // and then the answers; in opposite orders they would wait for each other.
    std::ifstream requests(arguments[1], std::ios::binary);
    std::ofstream answers(arguments[2], std::ios::binary);
    logic::Server().Serve(requests, answers);
    return 0;
  }
  // Six arguments mean at least one content, which Live needs for its first folder.
  if (arguments.size() < 6 || arguments[0] != "phone") {
    std::cerr << "usage: versions server REQUESTS ANSWERS\n"
                 "       versions phone REQUESTS ANSWERS FIRST_SEED LAST_SEED CONTENT...\n";
    return 2;
  }
  std::ofstream requests(arguments[1], std::ios::binary);
  std::ifstream answers(arguments[2], std::ios::binary);
  logic::Phone phone(requests, answers);
  bool isClean = true;
  const unsigned last = ParseNumber<unsigned>(arguments[4]).value();
  // The last seed is included: 3 and 5 play three players. A refusal does not stop the loop, but
  // makes the program return 1.
  for (unsigned seed = ParseNumber<unsigned>(arguments[3]).value(); seed <= last; ++seed)
    isClean &= phone.Live(seed, {arguments.begin() + 5, arguments.end()});
  return isClean ? 0 : 1;
}
