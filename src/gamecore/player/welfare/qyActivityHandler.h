#pragma once

/// The standing activities that have no tab in the welfare window.
class qyActivityHandler {
public:
    // An award for each chapter cleared.
    bool isBar50Getted(int chapter) const;
    bool isBar50Over() const;
    bool hasBar50Gift() const;

    bool hasCreateRoleAwardNotify() const;

    /// The hero in the award that the player is claiming, 0 for none.
    int lastTemplateId = 0;
};
