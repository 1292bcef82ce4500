#pragma once

class MenuProfile;

namespace ui {
class Button;
}

// Binds the four hidden buttons of the profile page: the platform's leaderboard, logout, and two that bind a social
// account.
void bindProfileButtons(MenuProfile& page);

// Makes two buttons tabs: the first one shows the page, the second one hides it.
void bindProfileTabs(MenuProfile& page, ui::Button& first, ui::Button& second);
