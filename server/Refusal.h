#pragma once
#include "logic/RuleRecords.h"
#include "model/vantor.model.fwd.h"
#include "net/NetworkRecords.h"

namespace lumaro::server {

namespace commands = vantor::commands;
namespace model = vantor::model;
using model::MyProfileTO;

// Thrown by a service to refuse a request. The whole batch then has no effect.
class Refusal final : public Error {
 public:
  enum : int { BadRequest = 400, Forbidden = 403, NotFound = 404, Broken = 500 };  // the rules have their own codes
  Refusal(int code, const std::string& why) : Error(why), code(code) {}
  const int code;
};

}  // namespace lumaro::server
