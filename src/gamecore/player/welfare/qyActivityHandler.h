#pragma once

/// The standing activities that have no tab in the welfare window.
class qyActivityHandler {
public:
    // An award for each chapter cleared.
    bool isBar50Getted(int chapter) const;
    bool isBar50Over() const;
    bool hasBar50Gift() const;

    bool hasCreateRoleAwardNotify() const;
};
