#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

// Welcomes a new VIP with all that comes with it, on the whole stage.
class VipIntroductionPopUp final : public Node {
public:
    VipIntroductionPopUp();

private:
    void arrived() override;
    void departed() override { _context.close(); }

    Context _context{this};
};
