#include "Controls.h"

#include "LocalServer.h"
#include "Secrets.h"
#include "core/text/ParseNumber.h"
#include "core/text/Utf16.h"
#include "data/DrovikJson.h"
#include "data/ProtoOutput.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/vantor.commands/rewards.h"
#include "model/vantor.model.h"

namespace lumaro::server::Controls {

namespace {

struct Given {
  const Values& values;

  bool Has(const std::string& name) const { return values.contains(name); }
  const std::string& Text(const std::string& name) const {
    if (!Has(name)) throw Error(Concat("'", name, "' is missing"));
    return values.at(name);
  }
  int Number(const std::string& name) const {
    const std::string& text = Text(name);
    const std::optional<int> number = ParseNumber<int>(text);
    if (!number) throw Error(Concat("'", text, "' is no whole number"));
    return *number;
  }
  template <class E>
  E Named(const std::string& name) const {
    const std::int64_t* value = InfoOf(E()).ValueOf(Text(name));
    if (!value) throw Error(Concat("'", Text(name), "' is no ", InfoOf(E()).name));
    return static_cast<E>(*value);
  }
  // The value of `how`, such as Damaged for bundles.
  template <class E>
  E Way(std::string_view toDoWhat) const {
    const std::optional<E> way = EnumParse<E>(Text("how"));
    if (!way) throw Error(Concat("'", Text("how"), "' is no way to ", toDoWhat));
    return *way;
  }
};

void AddFault(LocalServer& server, net::GatewayFault fault, const Given& given) {
  if (given.Has("service")) fault.service = given.Text("service");
  if (given.Has("after")) fault.after = given.Number("after");
  server.gateway.Faults.push_back(std::move(fault));
}

net::GatewayFault::Kind CutFrom(const Given& given) {
  using Kind = net::GatewayFault::Kind;
  const Kind kind = given.Way<Kind>("cut");
  if (kind == Kind::Refuse || kind == Kind::Garble) throw Error(Concat("'", EnumName(kind), "' is no way to cut"));
  return kind;
}

void BeginOrEndOutage(LocalServer& server, const Given& given) {
  if (given.Text("how") == "Over") return server.gateway.SetOutage({});
  server.gateway.SetOutage(CutFrom(given));
}

void Refuse(LocalServer& server, const Given& given) {
  BatchService* service = server.FindService(given.Text("service"));
  if (!service) throw Error(Concat("'", given.Text("service"), "' is no service with batches"));
  service->refusals.push_back(given.Text("call"));
}

void SendMessage(LocalServer& server, const Given& given) {
  auto message = New<common::notification::model::SystemMessage>();
  message->message = given.Text("text");
  server.topics.Publish(given.Text("topic"), message);
}

Ptr<config::BaseRewardTemplate> RewardFrom(const Given& given) {
  if (given.Has("reward")) return DrovikJson::Deserialize<config::BaseRewardTemplate>(given.Text("reward"));
  auto money = New<config::CurrencyRewardTemplate>();
  money->Currency_id = given.Number("currency");
  money->Amount = given.Number("amount");
  if (!money->Currency()) throw Error("There is no currency " + given.Text("currency"));
  return money;
}

void GivePresent(LocalServer& server, const Given& given) {
  auto present = New<commands::ClaimableReward>();
  present->id = RandomText(8);
  present->source = commands::ClaimableRewardSource::Compensation;
  present->rewards.Add(RewardFrom(given));
  server.players.Change(given.Text("clide"), [&](Player& player) { player.presents.push_back(ToBytes(*present)); });
}

// The profile is missing until the account's first session.
void ChangePlayer(LocalServer& server, const Given& given) {
  server.players.Change(given.Text("clide"), [&](Player& player) {
    const Ptr<MyProfileTO> profile = player.Profile();
    profile->name = given.Text("name");
    if (given.Has("stars")) {
      auto stars = New<model::CurrencyAmountTO>(profile->Root());
      stars->currency_id = DefaultRoot().GetDb<config::GameConfig>()->CommonCurrencies->StarsCurrency_id;
      stars->amount = given.Number("stars");
      profile->currencies.Clear();
      profile->currencies.Add(stars);
    }
    player.profile = ToBytes(*profile);
    if (given.Has("board")) player.scores[given.Text("board")] = given.Number("score");
    if (given.Has("friend")) player.likes.insert(given.Text("friend"));
  });
  if (given.Has("friend"))
    server.players.Change(given.Text("friend"), [&](Player& other) { other.likes.insert(given.Text("clide")); });
}

void CompareProfile(LocalServer& server, const Given& given) {
  const Player* player = server.players.Find(given.Text("clide"));
  if (!player) throw Error("There is no player " + given.Text("clide"));
  const std::string profile = DrovikJson::Serialize(*player->Profile());
  if (StringHash32(profile) != given.Number("hash")) throw Error(profile);
}

const struct {
  std::string_view name, help;
  void (*use)(LocalServer& server, const Given& given);
} kControls[] = {
    {"clock", "minutes=N   moves the server's clock forwards; it never goes back",
     [](LocalServer& server, const Given& given) {
       server.clock->MoveOnTo(server.clock->Now() + TimeSpan::FromMinutes(given.Number("minutes")));
     }},
    {"present", "clide=ID currency=N amount=N|reward=JSON   a gift for the player's next session", &GivePresent},
    {"message", "topic=ID text=TEXT   sends a message to all games that listen to this topic", &SendMessage},
    {"cut", "how=CloseBefore|CloseAfter|NoAnswer|ByteByByte [service=NAME] [after=N calls]",
     [](LocalServer& server, const Given& given) { AddFault(server, {CutFrom(given)}, given); }},
    {"outage", "how=CloseBefore|NoAnswer|...|Over   cuts every call from now on, until it is over", &BeginOrEndOutage},
    {"status", "status=GW_UNDER_MAINTENANCE|... [service=NAME] [after=N]   the gateway's answer to one call",
     [](LocalServer& server, const Given& given) {
       AddFault(server, net::GatewayFault::Status(given.Named<net::GatewayStatus>("status")), given);
     }},
    {"redirect", "host=NAME port=N [service=NAME] [after=N]",
     [](LocalServer& server, const Given& given) {
       AddFault(server, net::GatewayFault::Redirect(given.Text("host"), given.Number("port")), given);
     }},
    {"refuse", "service=NAME call=ExecuteAudit|...   the next such call fails", &Refuse},
    {"login", "status=LOOKUP_DETACHED|...   the answer to the next login",
     [](LocalServer& server, const Given& given) {
       server.accounts.refusals.push_back(given.Named<Accounts::Status>("status"));
     }},
    {"link", "clide=ID gkid=NAME   links the company's account of that name to this player's account",
     [](LocalServer& server, const Given& given) {
       server.accounts.LinkCompanyAccount(given.Text("clide"), given.Text("gkid"));
     }},
    {"purchase", "result=Blocked|...   the answer to the next purchase that starts",
     [](LocalServer& server, const Given& given) {
       server.payments.nextStart = given.Named<paying::StartPurchaseResultType>("result");
     }},
    {"receipt", "result=Rejected|Dropped   the answer to the next valid receipt",
     [](LocalServer& server, const Given& given) {
       server.payments.nextVerdict = given.Named<paying::ConsumePurchaseResultType>("result");
     }},
    {"bundles", "how=Whole|Refuse|CutOff|Damaged|Stall   how asset bundles are sent from now on",
     [](LocalServer& server, const Given& given) {
       server.files.bundleDelivery = given.Way<ServedFiles::Delivery>("deliver");
     }},
    {"music", "how=Normal|Unauthorised|Broken|Rubbish|LosesAnswers   how the music service answers from now on",
     [](LocalServer& server, const Given& given) { server.music.mood = given.Way<MusicCatalogue::Mood>("answer"); }},
    {"player", "clide=ID name=NAME [stars=N] [board=NAME score=N] [friend=ID]   changes an account", &ChangePlayer},
    {"compare", "clide=ID hash=N   fails if the profile's JSON has another hash, and returns the JSON",
     &CompareProfile},
    {"databases", "how=Whole|BrokenPatches|Damaged|Refuse   how databases are sent from now on",
     [](LocalServer& server, const Given& given) {
       server.newestContent.databaseDelivery = given.Way<Content::Delivery>("deliver");
     }},
    {"friends", "error=N   the error code of the next list of friends",
     [](LocalServer& server, const Given& given) {
       server.social.nextError = static_cast<std::uint32_t>(given.Number("error"));
     }},
};

}  // namespace

void Use(LocalServer& server, const std::string& name, const Values& values) {
  for (const auto& control : kControls)
    if (control.name == name) return control.use(server, {values});
  throw Error(Concat("There is no control '", name, "'\n", Help()));
}

std::string Help() {
  std::string help;
  for (const auto& control : kControls)
    help += Concat("  ", control.name, std::string(10 - control.name.size(), ' '), control.help, "\n");
  return help;
}

}  // namespace lumaro::server::Controls
