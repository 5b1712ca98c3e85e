#pragma once
#include "core/tasks/Cancellation.h"
#include "core/time/Clock.h"
#include "net/hub/Login.h"

namespace lumaro::net {

// Identifies the player to the server until it expires. A refresh changes this object in place.
struct AuthTicket final : Object {
  static constexpr std::int64_t kNever = 253'402'300'799'999;  // the last date of the calendar

  std::string Ticket;                // sent with every message
  std::string Clide;                 // the player's id
  std::string Vorla;                 // the key to the account; the next login sends it
  std::int64_t ExpiryTime = kNever;  // milliseconds since 1970

  bool Authorised() const { return !Ticket.empty(); }
  bool IsExpired(DateTime now) const { return IsNearExpiry(now, {}); }
  bool IsNearExpiry(DateTime now, TimeSpan margin) const { return (now + margin).UnixMilliseconds() >= ExpiryTime; }
};

struct AuthResult {
  enum class Code { NA, Ok, Failed, Offline };
  Code code = Code::NA;
  Ref<AuthTicket> ticket{};  // set if the status is Ok
  bool IsSuccess() const { return code == Code::Ok; }
};

// Calls the account service.
class IAuthenticator {
 public:
  struct RefreshTicketResult {
    std::string Ticket;  // empty if refused
    std::int64_t ExpiryTime = 0;
  };
  virtual ~IAuthenticator() = default;
  // Calls `applyAuth` during the login, to use a new ticket or to withdraw it.
  virtual Task<AuthResult> AuthenticateAsync(Ref<IAuthConfig> authConfig, Callback<Ref<AuthTicket>> applyAuth) = 0;
  virtual Task<RefreshTicketResult> RefreshTicketAsync() = 0;
};

// Holds the session's ticket and refreshes it before it expires.
class Authentication final : public Object {
 public:
  // The default margin is half an hour. The clock should have the server's time, because the server sets the end of a
  // ticket.
  Authentication(Ref<IAuthenticator> authenticator, TimeSpan refreshMargin, Ref<IClock> clock);

  Task<AuthResult> AuthenticateAsync(Ref<IAuthConfig> authConfig, CancellationToken cancellationToken = {});
  // Returns the ticket for the next request. During a login or a refresh, all callers wait for that one. Before any
  // login, the result is Offline.
  Task<AuthResult> RefreshingAuthAsync(CancellationToken cancellationToken = {});
  void SignOut();

  const Ref<net::AuthTicket>& AuthTicket() const { return ticket; }  // may be null
  bool Authorised() const { return ticket && ticket->Authorised(); }
  std::string Ticket() const { return ticket ? ticket->Ticket : ""; }
  std::string Clide() const { return ticket ? ticket->Clide : ""; }
  std::string Vorla() const { return ticket ? ticket->Vorla : ""; }

 private:
  Task<> LogIn(Ref<IAuthConfig> authConfig, Completion<AuthResult> login);
  Task<> RefreshAuth(Ref<net::AuthTicket> old, Completion<AuthResult> refreshed);
  void ApplyAuth(const Ref<net::AuthTicket>& given) { ticket = given; }

  const Ref<IAuthenticator> authenticator;
  const TimeSpan refreshTicketTime;
  const Ref<IClock> clock;
  std::optional<Completion<AuthResult>> authTask;  // the latest login or refresh
  Ref<net::AuthTicket> ticket;
};

}  // namespace lumaro::net
