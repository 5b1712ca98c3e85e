#pragma once
#include "core/tasks/Cancellation.h"
#include "core/time/Clock.h"
#include "net/hub/Login.h"

namespace lumaro::net {

// Who the server takes the player for, and until when. A refresh changes it in place.
struct AuthTicket final : Object {
  static constexpr std::int64_t kNever = 253'402'300'799'999;  // the end of the calendar

  std::string Ticket;                // goes with every message
  std::string Clide;                 // the player's id
  std::string Vorla;                 // opens the account at the next login
  std::int64_t ExpiryTime = kNever;  // milliseconds since 1970

  bool Authorised() const { return !Ticket.empty(); }
  bool IsExpired(DateTime now) const { return IsNearExpiry(now, {}); }
  bool IsNearExpiry(DateTime now, TimeSpan margin) const { return (now + margin).UnixMilliseconds() >= ExpiryTime; }
};

struct AuthResult {
  enum class Code { NA, Ok, Failed, Offline };
  Code code = Code::NA;
  Ref<AuthTicket> ticket{};  // with Ok
  bool IsSuccess() const { return code == Code::Ok; }
};

// Talks to the account service.
class IAuthenticator {
 public:
  struct RefreshTicketResult {
    std::string Ticket;  // empty: refused
    std::int64_t ExpiryTime = 0;
  };
  virtual ~IAuthenticator() = default;
  // `applyAuth` puts a ticket to use, or withdraws it, while the login still goes on.
  virtual Task<AuthResult> AuthenticateAsync(Ref<IAuthConfig> authConfig, Callback<Ref<AuthTicket>> applyAuth) = 0;
  virtual Task<RefreshTicketResult> RefreshTicketAsync() = 0;
};

// Holds the session's ticket, and gets a new one before it runs out.
class Authentication final : public Object {
 public:
  // Without a margin: half an hour.
  Authentication(Ref<IAuthenticator> authenticator, TimeSpan refreshMargin, Ref<IClock> clock);

  Task<AuthResult> AuthenticateAsync(Ref<IAuthConfig> authConfig, CancellationToken cancellationToken = {});
  // The ticket for the next request. All who ask during a login or a refresh wait for that one. Offline before any
  // login.
  Task<AuthResult> RefreshingAuthAsync();
  void SignOut();

  const Ref<net::AuthTicket>& AuthTicket() const { return ticket; }  // or none
  bool Authorised() const { return ticket && ticket->Authorised(); }
  std::string Ticket() const { return ticket ? ticket->Ticket : ""; }
  std::string Clide() const { return ticket ? ticket->Clide : ""; }
  std::string Vorla() const { return ticket ? ticket->Vorla : ""; }

 private:
  Task<> RefreshAuth(Ref<net::AuthTicket> old, Completion<AuthResult> refreshed);
  void ApplyAuth(const Ref<net::AuthTicket>& given) { ticket = given; }

  const Ref<IAuthenticator> authenticator;
  const TimeSpan refreshTicketTime;
  const Ref<IClock> clock;
  std::optional<Completion<AuthResult>> authTask;  // the latest login or refresh
  Ref<net::AuthTicket> ticket;
};

}  // namespace lumaro::net
