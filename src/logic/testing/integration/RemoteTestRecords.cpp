#include "logic/testing/integration/RemoteTestRecords.h"

#include <nlohmann/json.hpp>

namespace lumaro::logic {

// Returns an empty text if the member is missing or null.
static std::string TextMember(const nlohmann::json& object, const char* name) {
  const auto found = object.find(name);
  return found == object.end() || found->is_null() ? "" : found->get<std::string>();
}

std::string VexorRemoteIntegrationTestRequest::ToJson() const {
  return nlohmann::json{
      {"StartSessionString", StartSessionString},
      {"AuditString", AuditString},
      {"RequestString", RequestString},
      {"GameStateBytesString", GameStateBytesString}}
      .dump();
}

VexorRemoteIntegrationTestRequest VexorRemoteIntegrationTestRequest::FromJson(const std::string& text) {
  const auto json = nlohmann::json::parse(text);
  return {TextMember(json, "StartSessionString"), TextMember(json, "AuditString"), TextMember(json, "RequestString"),
          TextMember(json, "GameStateBytesString")};
}

std::string VexorRemoteIntegrationTestResponse::ToJson() const {
  const nlohmann::json json{
      {"ErrorCode", ErrorCode},
      {"ErrorMessage", ErrorMessage},
      {"ResponseString", ResponseString},
      {"GameStateBytesString", GameStateBytesString}};
  return json.dump(/*indent=*/-1, ' ', /*ensure_ascii=*/false, nlohmann::json::error_handler_t::replace);
}

VexorRemoteIntegrationTestResponse VexorRemoteIntegrationTestResponse::FromJson(const std::string& text) {
  const auto json = nlohmann::json::parse(text);
  return {json.value("ErrorCode", 0), TextMember(json, "ErrorMessage"), TextMember(json, "ResponseString"),
          TextMember(json, "GameStateBytesString")};
}

}  // namespace lumaro::logic
