#include "net/hub/Authentication.h"

#include "net/NetworkRecords.h"

namespace lumaro::net {

Authentication::Authentication(Ref<IAuthenticator> authenticator, TimeSpan refreshMargin, Ref<IClock> clock)
    : authenticator(std::move(authenticator)),
      refreshTicketTime(refreshMargin == TimeSpan() ? TimeSpan::FromMinutes(30) : refreshMargin),
      clock(std::move(clock)) {}

Task<AuthResult> Authentication::AuthenticateAsync(Ref<IAuthConfig> authConfig, CancellationToken cancellationToken) {
  Completion<AuthResult> login;
  authTask = login;
  try {
    const AuthResult result = co_await authenticator->AuthenticateAsync(authConfig, {this, &Authentication::ApplyAuth});
    cancellationToken.ThrowIfCancelled();
    ticket = result.ticket;
    login.Set(result);
  } catch (const std::exception&) {
    login.Fail(std::current_exception());
  }
  co_return co_await login;
}

Task<AuthResult> Authentication::RefreshingAuthAsync() {
  if (authTask && !authTask->Done()) co_await *authTask;
  if (!authTask) co_return AuthResult{AuthResult::Code::Offline};
  if (authTask->Done() && ticket && ticket->IsNearExpiry(clock->Now(), refreshTicketTime)) {
    // This result is not kept, because the server may still correct the clock.
    if (ticket->IsExpired(clock->Now())) co_return AuthResult{AuthResult::Code::Failed};
    authTask.emplace();
    StartAsync(RefreshAuth(ticket, *authTask));  // a separate task, because the caller may be stopped while others wait
  }
  co_return co_await *authTask;
}

Task<> Authentication::RefreshAuth(Ref<net::AuthTicket> old, Completion<AuthResult> refreshed) {
  IAuthenticator::RefreshTicketResult fresh;
  try {
    fresh = co_await authenticator->RefreshTicketAsync();
  } catch (const std::exception& error) {
    Logger::WarnCh(LOG_CH, "refresh auth failed", error.what());
  }
  if (fresh.Ticket.empty()) co_return refreshed.Set({AuthResult::Code::Failed});
  old->Ticket = fresh.Ticket;
  old->ExpiryTime = fresh.ExpiryTime;
  refreshed.Set({AuthResult::Code::Ok, old});
}

void Authentication::SignOut() {
  authTask.reset();
  ticket = nullptr;
}

}  // namespace lumaro::net
