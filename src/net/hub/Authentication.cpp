#include "net/hub/Authentication.h"

#include "net/NetworkRecords.h"

namespace lumaro::net {

Authentication::Authentication(Ref<IAuthenticator> authenticator, TimeSpan refreshMargin, Ref<IClock> clock)
    : authenticator(std::move(authenticator)),
      refreshTicketTime(refreshMargin == TimeSpan() ? TimeSpan::FromMinutes(30) : refreshMargin),
      clock(std::move(clock)) {}

static Task<> EndWhenCancelled(Completion<AuthResult> login, CancellationToken cancellationToken) {
  while (!cancellationToken.IsCancelled()) co_await NextFrame();
  login.Fail(std::make_exception_ptr(OperationCancelled()));
}

Task<AuthResult> Authentication::AuthenticateAsync(Ref<IAuthConfig> authConfig, CancellationToken cancellationToken) {
  Completion<AuthResult> login;
  authTask = login;
  const auto tasks = New<TaskRunner>();  // its tasks end with this function, so no ticket comes after a cancellation
  tasks->StartCoroutine(EndWhenCancelled(login, std::move(cancellationToken)));
  tasks->StartCoroutine(LogIn(std::move(authConfig), login));
  co_return co_await login;
}

Task<> Authentication::LogIn(Ref<IAuthConfig> authConfig, Completion<AuthResult> login) {
  try {
    const AuthResult result = co_await authenticator->AuthenticateAsync(authConfig, {this, &Authentication::ApplyAuth});
    if (login.Done()) co_return;  // it was cancelled
    ticket = result.ticket;
    login.Set(result);
  } catch (...) {
    login.Fail(std::current_exception());
  }
}

// Waits for a login or refresh that goes on after a cancellation, because others wait for it too.
static Task<AuthResult> ResultOf(Completion<AuthResult> task, CancellationToken cancellationToken) {
  for (; !task.Done(); co_await NextFrame()) cancellationToken.ThrowIfCancelled();
  co_return co_await task;
}

Task<AuthResult> Authentication::RefreshingAuthAsync(CancellationToken cancellationToken) {
  if (authTask && !authTask->Done()) co_await ResultOf(*authTask, cancellationToken);
  if (!authTask) co_return AuthResult{AuthResult::Code::Offline};
  if (authTask->Done() && ticket && ticket->IsNearExpiry(clock->Now(), refreshTicketTime)) {
    // This result is not kept, because the server may still correct the clock.
    if (ticket->IsExpired(clock->Now())) co_return AuthResult{AuthResult::Code::Failed};
    authTask.emplace();
    StartAsync(RefreshAuth(ticket, *authTask));  // a separate task, because the caller may be stopped while others wait
  }
  co_return co_await ResultOf(*authTask, cancellationToken);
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
