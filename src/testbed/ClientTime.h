#pragma once

/// The processor time that the client has taken so far. Unlike real time it is the same on a busy machine,
/// and the local server's share in the process doesn't count.
double clientSeconds();

/// What is done while it lives is the server's work.
class ServersWork {
public:
    ServersWork();
    ~ServersWork();
    ServersWork(const ServersWork&) = delete;
    ServersWork& operator=(const ServersWork&) = delete;

private:
    const double start_;
};
