// Computes how long the transport waits: between two attempts to connect, and during one. Attempts count from 1.
#pragma once

namespace lumaro::net {

// Doubles the pause at every attempt, up to a limit.
class ExponentialBackoffStrategy {
 public:
  ExponentialBackoffStrategy(TimeSpan baseDelay, TimeSpan maxBackoffTime)
      : baseDelay(baseDelay), maxBackoffTime(maxBackoffTime) {}

  // Counts from the start of the last attempt. After an attempt that failed slowly, the next one starts at once.
  TimeSpan DelayBeforeNextRetry(TimeSpan sinceLastAttempt, int attempt) const {
    const double doubled = std::ldexp(baseDelay.TotalSeconds(), std::min(attempt - 1, MAX_RETRIES));
    const TimeSpan wait = TimeSpan::FromSeconds(std::min(doubled, maxBackoffTime.TotalSeconds()));
    return std::max(TimeSpan(), std::min(wait - sinceLastAttempt, wait));
  }

 private:
  static constexpr int MAX_RETRIES = 30;
  TimeSpan baseDelay, maxBackoffTime;
};

// The first attempts have a short timeout, because a second try may be faster. Later ones allow for a slow network.
class TimeoutStrategy {
 public:
  TimeoutStrategy(TimeSpan connectionTimeout, TimeSpan responseTimeout, float multiplier, int fastAttempts)
      : connectionTimeout(connectionTimeout),
        responseTimeout(responseTimeout),
        multiplier(multiplier),
        fastAttempts(fastAttempts) {}
  TimeSpan ConnectionTimeout(int attempt) const { return Of(connectionTimeout, attempt); }
  TimeSpan ResponseTimeout(int attempt) const { return Of(responseTimeout, attempt); }

 private:
  TimeSpan Of(TimeSpan fast, int attempt) const {
    return attempt > fastAttempts ? TimeSpan::FromSeconds(fast.TotalSeconds() * multiplier) : fast;
  }
  TimeSpan connectionTimeout, responseTimeout;
  float multiplier;
  int fastAttempts;
};

}  // namespace lumaro::net
