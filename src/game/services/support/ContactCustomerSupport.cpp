#include "game/services/support/ContactCustomerSupport.h"

#include "core/logging/remote/LogstashLogger.h"
#include "core/text/PercentEncoded.h"
#include "core/time/Clock.h"
#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "game/config/AppConfig.h"
#include "game/text/Lang.h"
#include "game/text/LocaleKeysMap.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr int kContactCustomerSupport = 21;  // an error code, which finds these records in the log collector

static std::string TextOf(const Translation* row) { return row ? Lang::Tran(row) : ""; }

std::string ContactCustomerSupport::GetCsEmail() const {
  return gameConfig->Config->Feedback ? TextOf(gameConfig->Config->Feedback->csEmailAddress()) : "";
}

ContactCustomerSupport::Facts ContactCustomerSupport::GetFacts() const {
  const std::string& name = userBasicInfo->Name();
  return {
      {"feedback-id", Concat(SystemClock::Read().Ticks())},
      {"player-unique-name", name.empty() ? "" : Concat(name, "#", userBasicInfo->NameUid())},
      {"clide", userBasicInfo->Clide()},
      {"level", Concat(userGrades->TotalStarsEarned())},
      {"device", SystemInfo::DeviceModel()},
      {"app-version", AppConfig::APP_VERSION},
      {"os-version", SystemInfo::OperatingSystem()},
      {"country", LocaleKeysMap::GetSystemIso6391Key("en")},
      {"new-line", "\n"}};
}

// Replaces all placeholders in one pass, because a player's name may contain brackets.
std::string ContactCustomerSupport::DoReplacements(const std::string& input, const Facts& facts) {
  std::string filled;
  for (std::string_view rest = input; !rest.empty();) {
    auto named =
        std::ranges::find_if(facts, [rest](const auto& fact) { return rest.starts_with("[" + fact.first + "]"); });
    filled += named == facts.end() ? rest.substr(0, 1) : named->second;
    rest.remove_prefix(named == facts.end() ? 1 : named->first.size() + 2);
  }
  return filled;
}

std::string ContactCustomerSupport::URLPart(std::string_view prefix, std::string_view text) {
  return text.empty() ? "" : Concat(prefix, PercentEncoded(text));
}

Task<> ContactCustomerSupport::Send(Callback<> onComplete) {
  const Facts facts = GetFacts();
  const auto texts = gameConfig->Config->Feedback;
  const std::string subject = texts ? DoReplacements(TextOf(texts->csEmailSubject()), facts) : "";
  const std::string body = texts ? DoReplacements(TextOf(texts->csEmailBody()), facts) : "";
  if (auto collector = LogstashLogger::Instance()) {
    LogFields fields;
    for (const auto& [name, value] : facts) fields[name] = value;
    collector->SendWithStandardFields(
        DoReplacements("User submitted feedback [feedback-id]", facts), fields, kContactCustomerSupport);
  }
  co_await Wait(0.1f);  // sends the record before the app goes to the background
  if (onComplete) onComplete();
  Application::OpenUrl(Concat("mailto:", GetCsEmail(), "?", URLPart("subject=", subject), URLPart("&body=", body)));
}

}  // namespace lumaro
