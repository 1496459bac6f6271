#pragma once

/// The processor time that the client has taken so far for touches and frames. Unlike real time it is the
/// same on a busy machine, and neither the local server's share in the process counts nor what the player
/// takes to find their way.
double clientSeconds();
/// The local server's share.
double serverSeconds();

/// What is done while it lives is the client's work.
class ClientsWork {
public:
    ClientsWork();
    ~ClientsWork();
    ClientsWork(const ClientsWork&) = delete;
    ClientsWork& operator=(const ClientsWork&) = delete;

private:
    const double start_;
};

/// Within the client's work, what is done while it lives is the server's.
class ServersWork {
public:
    ServersWork();
    ~ServersWork();
    ServersWork(const ServersWork&) = delete;
    ServersWork& operator=(const ServersWork&) = delete;

private:
    const double start_;
};
