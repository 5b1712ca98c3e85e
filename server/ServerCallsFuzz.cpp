// Sends calls of a player who is logged in, with any content. An input has up to eight calls. Each has the index of its
// kind, two bytes for its length, and a record.
#include "Controls.h"
#include "LocalServer.h"
#include "core/testing/TemporaryFiles.h"
#include "data/testing/RecordMutator.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/platform/VexorLogicVersions.h"
#include "model/cms.h"
#include "model/common.notification.commands.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/payment.commands.h"
#include "model/rpc.userservice.h"
#include "model/songconfig.h"
#include "model/vantor.commands/cheats.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"
#include "model/vexor.rpcs.h"

using namespace lumaro;
using server::LocalServer;

namespace {

namespace notifying = common::notification::commands;
namespace paying = payment::commands;
using commands = vantor::commands::RpcType;

// A kind of call, and the record that it sends.
struct Kind {
  // Goes into the message header. The profile's row leaves it empty, because Ask handles that kind
  // without a message.
  const char* service;
  // The rpcType inside a batch. With 0, the record is sent to the service directly, without a
  // batch around it.
  int call;
  // Describes the fields of the record, so that the mutator can change it field by field.
  const TypeInfo& request;
};
template <class Request, class Call>
constexpr Kind Of(const char* service, Call call) {
  // Takes the type description from the request class, so a row names its record only once.
  return {service, static_cast<int>(call), Request::info};
}

constexpr const char* kGame = "gameservice";
constexpr const char* kSocial = "readonlygameservice";
constexpr const char* kNews = "notificationservice";
constexpr const char* kContent = "cmsservice";
constexpr const char* kPayments = "paymentservice";
// The first three run the rules, which are the largest part.
const Kind kKinds[] = {
    Of<vexor::rpcs::ExecuteVexorAuditReq>(kGame, commands::ExecuteAudit),
    Of<vexor::rpcs::ExecuteVexorRpcReq>(kGame, commands::ExecuteRpc),
    Of<vantor::commands::SyncReq>(kGame, commands::Sync),
    {"", 0, vantor::model::MyProfileTO::info},  // replaces the stored profile
    Of<vantor::commands::GetNameUid_Req>(kGame, commands::GetNameUid),
    Of<vantor::commands::SyncShowdown_Req>(kGame, commands::SyncShowdown),
    Of<vantor::commands::Friends_Req>(kSocial, commands::Friends),
    Of<vantor::commands::AddFriend_Req>(kSocial, commands::AddFriend),
    Of<vantor::commands::RemoveFriend_Req>(kSocial, commands::RemoveFriend),
    Of<vantor::commands::FriendViews_Req>(kSocial, commands::FriendViews),
    Of<vantor::commands::SearchPlayersByName_Req>(kSocial, commands::SearchPlayersByName),
    Of<vantor::commands::Leaderboard_Req>(kSocial, commands::Leaderboard),
    Of<vantor::commands::LeaderboardWithViews_Req>(kSocial, commands::LeaderboardWithViews),
    Of<vantor::commands::Nudge_Req>(kSocial, commands::Nudge),
    Of<vantor::commands::Share_Req>(kSocial, commands::Share),
    Of<vantor::commands::GetMusicKitDeveloperToken_Req>(kSocial, commands::GetMusicKitDeveloperToken),
    Of<vantor::commands::GetMusicKitAuthentication_Req>(kSocial, commands::GetMusicKitAuthentication),
    Of<vantor::commands::SetGooglePlayGroupingToken_Req>(kSocial, commands::SetGooglePlayGroupingToken),
    Of<notifying::SubscribeReq>(kNews, notifying::RpcType::Subscribe),
    Of<notifying::Unsubscribe>(kNews, notifying::RpcType::Unsubscribe),
    Of<notifying::PollReq>(kNews, notifying::RpcType::Poll),
    Of<notifying::SendNotification>(kNews, notifying::RpcType::SendNotification),
    Of<notifying::SetPlatformNotificationPreferences>(kNews, notifying::RpcType::SetPlatformNotificationPrefs),
    Of<notifying::GetPlatformNotificationPreferencesReq>(kNews, notifying::RpcType::GetPlatformNotificationPrefs),
    Of<notifying::RegisterPlatformToken>(kNews, notifying::RpcType::RegisterPlatformToken),
    Of<cms::GetCMSMetaInfoReq>(kContent, cms::CMSType::GetCMSMetaInfo),
    Of<cms::GetABTestsReq>(kContent, cms::CMSType::GetABTests),
    Of<cms::AllocateABTestAudit>(kContent, cms::CMSType::AllocateABTests),
    Of<paying::StartPurchaseReq>(kPayments, paying::RpcType::StartPurchase),
    Of<paying::ConsumePurchaseReq>(kPayments, paying::RpcType::ConsumePurchase),
    Of<paying::GetUnclaimedPurchasesReq>(kPayments, paying::RpcType::GetUnclaimedPurchases),
    Of<paying::ClaimPurchaseReq>(kPayments, paying::RpcType::ClaimPurchase),
    Of<paying::UpdatePurchaseReq>(kPayments, paying::RpcType::UpdatePurchase),
    Of<paying::RefundPurchaseReq>(kPayments, paying::RpcType::RefundPurchase),
    {"userservice", 0, rpc::userservice::BaseReq::info},
    {"analyticsproxyservicev2", 0, rpc::BaseRequest::info}};
// These are positions in kKinds, so the first four rows must keep their places. Moving any other
// row changes which call a saved input makes.
constexpr std::uint8_t kAudit = 0, kRpc = 1, kSync = 2, kProfile = 3;

struct Call {
  std::uint8_t kind = 0;
  Bytes body{};

  // The remainder makes every byte a valid kind: with 36 rows, 37 selects row 1.
  const Kind& What() const { return kKinds[kind % std::size(kKinds)]; }
};

// Splits an input into calls and never fails. The bytes 2, 3, 0, a, b, c, 1 give one call of kind
// 2 with the body "abc"; the last byte is too short for another head of three bytes and is
// dropped.
std::vector<Call> CallsIn(FuzzInput input) {
  std::vector<Call> calls;
  while (input.size() >= 3 && calls.size() < 8) {
    // The low byte comes first, so 44 and 1 mean 300. A length beyond the end is cut to what is
    // left, so a shortened input still gives a call.
    const std::size_t length = std::min<std::size_t>(input[1] | input[2] << 8, input.size() - 3);
    const FuzzInput body = input.subspan(3, length);
    calls.push_back({input[0], {body.begin(), body.end()}});
    input = input.subspan(3 + length);
  }
  return calls;
}

// The reverse of CallsIn: it writes the kind, the length with the low byte first, and the body.
Bytes Joined(const std::vector<Call>& calls) {
  Bytes joined;
  for (const Call& call : calls) {
    // Two bytes can hold no greater length. A longer body is cut, because otherwise its rest would
    // be read as further calls.
    const std::size_t length = std::min<std::size_t>(call.body.size(), 0xFFFF);
    joined.insert(joined.end(), {call.kind, std::uint8_t(length), std::uint8_t(length >> 8)});
    joined.insert(joined.end(), call.body.begin(), call.body.begin() + static_cast<std::ptrdiff_t>(length));
  }
  return joined;
}

// A server with two friends, Anna and Ben. Anna is rich, so that many commands have something to work on.
class Running {
 public:
  Running() {
    // Plausible gives the commands an empty header, so its content must not be validated.
    DefaultRoot().GetDb<config::GameConfig>()->Config->headerValidationsEnabled = false;
    // The login provides the clide and the ticket that all later messages need. The empty Sync
    // then starts a session, which creates the profile.
    for (Device* device : {&anna, &ben}) {
      LogIn(*device);
      Ask(*device, {kSync});
    }
    // The names and the board "b" are also among the mutator's texts, so that changed calls can
    // refer to something that exists.
    server::Controls::Use(server, "player", {{"clide", anna.clide}, {"name", "Anna"}, {"friend", ben.clide}});
    server::Controls::Use(server, "player", {{"clide", ben.clide}, {"name", "Ben"}, {"board", "b"}, {"score", "7"}});
    GiveMuch();
    // The copies are taken after the gifts, so Restore brings back the rich Anna. She must come
    // first, because Anna() and Ben() use the positions.
    for (const Device* device : {&anna, &ben}) known.push_back(*server.players.Find(device->clide));
    // Without a profile, the calls would reach hardly any of the rules, so the run ends here
    // instead of going on unnoticed.
    if (known[0].profile.empty()) std::abort();  // no session has started
  }

  // Plays all calls as Anna. An Error leaves the loop, and the rest of the input is then skipped.
  void Play(const std::vector<Call>& all) {
    for (const Call& call : all) {
      Ask(anna, call);
      // A profile that cannot be read would keep the server from starting again.
      if (const server::Player* player = server.players.Find(anna.clide)) player->View();
    }
  }
  // Gives both players back what they had. Returns false if that is not possible.
  bool Restore() {
    // The calls may have ended Anna's session or removed a player. Saving the old data cannot
    // repair that, so Try then builds a new server.
    const server::Session* session = server.sessions.Find(anna.ticket);
    for (const server::Player& player : known) {
      if (!session || session->replaced || !server.players.Find(player.clide)) return false;
      // Save writes no file for a player who has not changed, so this costs little after calls
      // without effect.
      server.players.Save(player);
    }
    // Logins in the inputs can add accounts, which are not removed here. From 20 accounts on, a
    // new server replaces this one, so that they do not pile up.
    return server.players.All().size() < 20;
  }
  const server::Player& Anna() const { return known[0]; }
  const server::Player& Ben() const { return known[1]; }

 private:
  struct Device {
    std::string clide{}, ticket{};
  };

  net::NetworkResponse Send(const Device& device, const std::string& service, Bytes payload) {
    auto header = New<net::ClientServerMessageHeader>();
    header->service = service;
    // The counter gives each message its own tokenid, also across inputs.
    header->tokenid = Concat(++calls);
    header->authentication = device.ticket;
    header->clide = device.clide;
    return server.Serve({header, std::move(payload)}, /*connection=*/1);
  }

  void LogIn(Device& device) {
    using namespace rpc::userservice;
    // There is no ticket yet, so the message is sent for an empty Device. Its answer fills in both
    // fields.
    auto request = New<BaseReq>();
    request->type = ReqRepType::AllInOneLogin;
    request->reqAllInOneLogin = New<ReqAllInOneLogin>();
    const auto answer = FromBytes<BaseResp>(Send({}, "userservice", ToBytes(*request)).payload);
    device = {answer->respAllInOneLogin->clide, answer->respAllInOneLogin->authenticationTicket};
  }

  // A call takes one of three ways: a profile goes straight into the stored player, a record
  // without a call number is sent as it is, and the others are sent as a batch of one request.
  void Ask(const Device& device, const Call& call) {
    const Kind& kind = call.What();
    if (call.kind == kProfile) {
      // Decoding comes first, so bytes that are no profile throw before the stored one is touched.
      // What is stored is the record encoded anew, not the input's own bytes.
      const Bytes profile = ToBytes(*FromBytes<vantor::model::MyProfileTO>(call.body));
      return server.players.Change(device.clide, [&](server::Player& player) { player.profile = profile; });
    }
    if (kind.call == 0) {
      Send(device, kind.service, call.body);
      return;
    }
    auto request = New<rpc::Request>();
    request->rpcType = kind.call;
    request->body = Plausible(device, call);
    auto batch = New<net::BatchRequest>();
    batch->requests.Add(request);
    Send(device, kind.service, ToBytes(*batch));
  }

  // Fills in what a modified game would fill in too: the time, the header and the versions.
  Bytes Plausible(const Device& device, const Call& call) const try {
    // Works on the audit of one kind and on the request of the other. A changed record may lack
    // the command, and then there is nothing to fill in.
    const auto prepare = [this](auto& command) {
      if (!command) return;
      // The time comes from the server's own clock, so the command is not out of date when the
      // clock has been moved.
      command->set_timestamp(server.clock->Now());
      command->cmdHeader = New<vantor::commands::VexorGameCmdHeader>();
    };
    if (call.kind == kAudit) {
      const auto request = FromBytes<vexor::rpcs::ExecuteVexorAuditReq>(call.body);
      prepare(request->audit);
      return ToBytes(*request);
    }
    if (call.kind == kRpc) {
      const auto request = FromBytes<vexor::rpcs::ExecuteVexorRpcReq>(call.body);
      prepare(request->request);
      return ToBytes(*request);
    }
    // The other kinds are sent unchanged.
    return call.kind == kSync ? SessionStart(device, call.body) : call.body;
  } catch (const Error&) {
    // A body that cannot be decoded is still sent, so that the server has to cope with it as well.
    return call.body;
  }

  // Turns any SyncReq, even an empty one, into a session start for this device. Parts that are
  // present keep their changed content; only missing parts are created, and the versions, the time
  // and the clide are overwritten.
  Bytes SessionStart(const Device& device, const Bytes& body) const {
    const auto request = FromBytes<vantor::commands::SyncReq>(body);
    request->gameConfigVersion = DefaultRoot().GetDb<config::GameConfig>()->version;
    request->songConfigVersion = DefaultRoot().GetDb<songconfig::SongConfig>()->version;
    if (!request->startRequest) request->startRequest = New<vantor::commands::StartVexorSessionRequest>();
    auto& start = *request->startRequest;
    start.set_timestamp(server.clock->Now());
    if (!start.session) start.session = New<vantor::model::PlayerSessionTO>();
    if (!start.vexorData) start.vexorData = New<vexor::model::PlayerVexorDataTO>();
    // The clide stands in two places, and both must name the player whose ticket is in the message
    // header.
    start.clide = start.vexorData->clide = device.clide;
    start.vexorData->version = logic::VexorLogicVersions::CURRENT_VERSION;
    return ToBytes(*request);
  }

  void GiveMuch() {
    using vantor::commands::CheatType;
    *logic::VexorEnvironment::isDebug = true;
    // Sends a cheat the way the game sends an audit. The meaning of both values depends on the
    // type: for Currency they are the currency's id and the amount.
    const auto cheat = [this](CheatType type, std::int64_t what, int amount) {
      auto audit = New<vantor::commands::Cheat_VexorAudit>();
      audit->cheat = type;
      audit->longvalue1 = what;
      audit->value1 = amount;
      auto request = New<vexor::rpcs::ExecuteVexorAuditReq>();
      request->audit = audit;
      Ask(anna, {kAudit, ToBytes(*request)});
    };
    for (const auto& money : DefaultRoot().GetDb<config::GameConfig>()->Currencies)
      cheat(CheatType::Currency, money.id, 100'000);
    for (const auto& song : DefaultRoot().GetDb<songconfig::SongConfig>()->Beatmaps)
      cheat(CheatType::UnlockSong, song.id, 0);
    // Runs each type in the enum once with 1 for both values, except for two. A type that is added
    // to the enum is included without a change here.
    for (const auto& each : InfoOf(CheatType()).values) {
      const auto type = static_cast<CheatType>(each.value);
      if (type != CheatType::SkipTime && type != CheatType::LockSong) cheat(type, 1, 1);
    }
    *logic::VexorEnvironment::isDebug = false;
  }

  // Members are destroyed in reverse order, so the data folder is still there while the server
  // shuts down.
  const TemporaryFiles files;
  LocalServer server{{files.DataFolder(), BuiltContent()}};
  int calls = 0;
  Device anna, ben;
  // Anna and Ben as they were after the setup, in this order.
  std::vector<server::Player> known;
};

std::optional<Running>& Server() {
  // The optional is never deleted, so a server that still runs at the end of the process is not
  // destroyed. Try can still replace it in between.
  static auto* server = new std::optional<Running>;  // the thread of its sockets ends first
  return *server;
}

}  // namespace

void Prepare(FuzzSeeds& seeds) {
  // Try and the mutator use this server without a check, so Prepare must run before them.
  Server().emplace();
  // Adds one seed for each kind, with an empty body: kind 5 gives the bytes 5, 0, 0.
  for (std::uint8_t kind = 0; kind < std::size(kKinds); ++kind) seeds.Add(Joined({{kind}}));
}

void Try(FuzzInput input) {
  try {
    Server()->Play(CallsIn(input));
  } catch (const Error&) {  // a replaced profile that is none
  }
  // This also runs after an Error, because the calls before it may have changed the players. A new
  // server is the exception, since it has to repeat the logins and all gifts.
  if (Server()->Restore()) return;
  Server().reset();
  Server().emplace();
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t most, unsigned seed) {
  RecordMutator mutator(seed);
  // One input in ten is changed byte by byte, which also damages the lengths and the encoding of
  // records. The others keep their form.
  if (mutator.OneIn(10)) return LLVMFuzzerMutate(data, size, most);
  // Read again at each call, because a new server gives both players a new clide.
  const server::Player &anna = Server()->Anna(), &ben = Server()->Ben();
  for (const std::string& text : {anna.clide, ben.clide, std::string("Anna"), std::string("b")})
    mutator.texts.push_back(text);
  std::vector<Call> calls = CallsIn({data, size});
  // Now and then the input starts over with Anna's real profile and a session start, so that a
  // changed profile is also loaded by the rules.
  if (mutator.OneIn(16)) calls = {{kProfile, anna.profile}, {kSync}};
  // An empty list must get a call, because the choice below divides by its size. Otherwise one is
  // added now and then, up to the eight that CallsIn reads.
  if (calls.empty() || (calls.size() < 8 && mutator.OneIn(6))) {
    // Half of the new calls are audits or commands, and the other half are of any kind. Each of
    // these two thus gets about 26% of them: 1/4 + 1/72.
    const std::size_t kind = mutator.random() % (mutator.OneIn(2) ? 2 : std::size(kKinds));
    // The position may also be the end, hence the + 1. The body starts empty and is changed below
    // only if this call is drawn.
    calls.insert(calls.begin() + mutator.random() % (calls.size() + 1), Call{static_cast<std::uint8_t>(kind)});
  }
  Call& call = calls[mutator.random() % calls.size()];
  // Only one call changes each time, following the fields of its own record.
  call.body = mutator.Changed(call.What().request, call.body);
  return RecordMutator::Replace({data, size}, most, Joined(calls), {});
}
