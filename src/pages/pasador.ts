import '#phones/shared/phone.css'
