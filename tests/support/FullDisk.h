#pragma once
#include <csignal>
#include <sys/resource.h>

// While it lives, no file may grow at all, as on a full disk.
class FullDisk {
public:
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &_former);
        const rlimit none{0, _former.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &_former);
        std::signal(SIGXFSZ, _handler);
    }

private:
    const sighandler_t _handler = std::signal(SIGXFSZ, SIG_IGN);
    rlimit _former;
};
